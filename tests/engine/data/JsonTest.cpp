// Records and dates in the texts that are stored and sent.
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include <gmock/gmock.h>

namespace Shop {
enum class Fruit { Apple = 1, Pear = 20 };
BOOST_DESCRIBE_ENUM(Fruit, Apple, Pear)

struct Amount {
    virtual ~Amount() = default;
    int coins = 3;
    BOOST_DESCRIBE_CLASS(Amount, (), (coins), (), ())
};
struct Price : Amount {
    float weight = 0;
    BOOST_DESCRIBE_CLASS(Price, (Amount), (weight), (), ())
};

class Stall {
public:
    Fruit best = Fruit::Pear;
    std::string owner;
    Price price;
    std::vector<int> days;
    Dictionary<Fruit, std::vector<int>> stock;
    DateTime opened;
    std::optional<Vec3> offer;
    int Days() const { return int(days.size()); }

private:
    bool _isOpen = true;
    BOOST_DESCRIBE_CLASS(Stall, (), (best, owner, price, Days, days, stock, opened, offer), (), (_isOpen))
};
}
using namespace Shop;

class JsonText : public testing::Test { World _world; };

TEST_F(JsonText, IsWrittenInBothDialects) {
    Stall stall;
    EXPECT_EQ(ToJson(stall), R"({"best":20,"owner":"","price":{"coins":3,"weight":0},"days":[],"stock":{},"opened":"0001-01-01T00:00:00","offer":null,"_isOpen":true})");
    stall.owner = "J\xC3\xB6 \"\x01\xFF";
    stall.days = {1, 2};
    stall.stock[Fruit::Pear] = {};
    stall.stock[Fruit(7)] = {5};
    stall.stock[Fruit::Apple] = {};
    EXPECT_EQ(ToJson(stall, Dialect::Save), R"({
  "best": 20,
  "owner": "Jö \"\u0001�",
  "price": {
    "coins": 3,
    "weight": 0
  },
  "days": [
    1,
    2
  ],
  "stock": {
    "Pear": [],
    "7": [
      5
    ],
    "Apple": []
  },
  "opened": "0001-01-01T00:00:00",
  "offer": null,
  "Days": 2
})");
}

TEST_F(JsonText, KeepsWhatATextLacks) {
    Stall stall;
    stall.days = {1};
    stall.stock[Fruit::Apple] = {1};
    EXPECT_TRUE(FromJson(R"({ "price": { "weight": 2.5 }, "days": [7], "stock": { "Pear": [2], "Apple": [3] }, "new": { "x": 1 }, "owner": null, "_isOpen": false, "offer": { "y": 2.5 } })", stall));
    EXPECT_EQ(ToJson(stall), R"({"best":20,"owner":"","price":{"coins":3,"weight":2.5},"days":[7],"stock":{"Apple":[3],"Pear":[2]},"opened":"0001-01-01T00:00:00",)"
                             R"("offer":{"x":0,"y":2.5,"z":0},"_isOpen":false})");
    EXPECT_FALSE(FromJson(" ", stall));
    EXPECT_FALSE(FromJson("null", stall));
    std::vector<std::shared_ptr<int>> coins;
    EXPECT_TRUE(FromJson("[1, null, 2]", coins));
    EXPECT_EQ(ToJson(coins), "[1,2]") << "a list has no holes to fall into";
}

TEST_F(JsonText, ReadsBackASave) {
    Stall stall;
    stall.days = {4};
    stall.stock[Fruit(7)] = {5};
    stall.opened = *DateTime::Parse("2024-03-05T09:07:03.12+08:00");
    const std::string text = ToJson(stall, Dialect::Save);
    Stall read;
    EXPECT_TRUE(FromJson(text, read, Dialect::Save));
    EXPECT_EQ(ToJson(read, Dialect::Save), text);
}

TEST_F(JsonText, ABrokenSaveChangesNothing) {
    Stall stall;
    for (const char* text : {R"({ "owner": "x", "best": )", R"({ "owner": "x", "days": 3 })", R"({ "owner": "x", "price": { "coins": "many" } })", "[]",
                             R"({ "owner": "x", "price": { "$type": "System.Process, System" } })", R"({ "owner": "x", "stock": { "Plum": [] } })",
                             R"({ "owner": "x", "opened": "2024-02-30" })"}) {
        EXPECT_THROW(FromJson(text, stall, Dialect::Save), DataError) << text;
        EXPECT_EQ(stall.owner, "") << text;
    }
    EXPECT_TRUE(FromJson(R"({ "$type": "Shop.Stall, Shop", "price": { "$type": "Price" } })", stall, Dialect::Save));
}

TEST_F(JsonText, IsTakenApart) {
    ReadText(R"({ "a": { "b": [1, 2.5, "x/y"], "c": null }, "d": "say \"hi\"", "d": "ho" })", "the answer", [](const Value& answer) {
        EXPECT_EQ(answer.Get("a")->Written(), R"({"b":[1,2.5,"x/y"],"c":null})");
        EXPECT_EQ(answer.Get("d")->Written(), R"("ho")");
        EXPECT_TRUE(answer.Get("a")->IsMap() && !answer.Get("d")->IsMap() && !answer.Get("d")->Get("x"));
    });
}

TEST_F(JsonText, ThatWouldHoldTheGameUpIsRefused) {
    const auto read = [](int keys) {
        std::string text = R"({"a": 0)";
        for (int i = 0; i < keys; ++i) text += ",\"" + std::to_string(i) + "\":0";
        ReadText(text + "}", "a server", [](const Value&) {});
    };
    EXPECT_NO_THROW(read(10'000));
    EXPECT_THROW(read(300'000), DataError);
    EXPECT_THROW(ReadText(std::string(100'000, '['), "a server", [](const Value&) {}), DataError);
}

TEST(Hash, CoversTheExactBytes) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5(std::string_view("/account/login{\"key\":\"a\0b\"}", 27)), "7d6c05b7c912ae3e5c4148ff91f781e1");
}

class Dates : public testing::Test {
protected:
    Dates() { setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1); tzset(); }
    ~Dates() override { unsetenv("TZ"); tzset(); }

private:
    World _world;
};

TEST_F(Dates, AreReadAndWritten) {
    static constexpr struct { const char* text; const char* again; } ROWS[] = {
        {"2024-03-05T09:07:03.1234567+08:00", "2024-03-05T09:07:03.1234567+08:00"},
        {"2024-03-05T09:07:03.120-03:30", "2024-03-05T09:07:03.12-03:30"},
        {"2024-02-29T23:59:59Z", "2024-02-29T23:59:59Z"},
        {"0001-01-01T00:00:00", "0001-01-01T00:00:00"},
        {"9999-12-31T23:59:59.99999999", "9999-12-31T23:59:59.9999999"},
        {"2027-05-01T09:00", "2027-05-01T09:00:00"},
        {"2019 3 5", "2019-03-05T00:00:00"},
        {"2023-02-29", nullptr}, {"0000-01-01", nullptr}, {"2024-03-05T24:00", nullptr}, {"2024-03-05x", nullptr}, {"", nullptr}, {"2024-03-05T09:07:03+99:00", nullptr},
    };
    for (const auto& row : ROWS) {
        const auto date = DateTime::Parse(row.text);
        EXPECT_EQ(date ? date->ToText() : "none", row.again ? row.again : "none") << row.text;
    }
    const DateTime date(2024, 3, 5, 9, 7, 3, DateTime::LOCAL);
    EXPECT_EQ(date.ToText("yyyy-M-dd_H_m_s"), "2024-3-05_9_7_3");
    EXPECT_EQ(date.ToText("yyyyMMddHHmmss"), "20240305090703");
    EXPECT_EQ(date.ToText("yyyy-MM-dd'T'HH:mm:ss.fffzzz"), "2024-03-05T09:07:03.000+01:00");
}

TEST_F(Dates, CompareAsMoments) {
    const DateTime winter(2024, 1, 1, 12, 0, 0, DateTime::LOCAL), summer(2024, 7, 1, 12, 0, 0, DateTime::LOCAL);
    EXPECT_EQ(winter.ToUtc().ToText(), "2024-01-01T11:00:00Z");
    EXPECT_EQ(summer.ToUtc().ToText(), "2024-07-01T10:00:00Z");
    EXPECT_EQ(summer.ToUtc().ToLocal().ToText(), "2024-07-01T12:00:00+02:00");
    EXPECT_EQ(summer, *DateTime::Parse("2024-07-01T18:00:00+08:00"));
    EXPECT_EQ(summer, DateTime(2024, 7, 1, 12));
    EXPECT_LT(DateTime(), winter);
    EXPECT_EQ(winter + std::chrono::hours(36) - winter, std::chrono::hours(36));
    EXPECT_EQ(DateTime() - std::chrono::hours(1), DateTime());
}

TEST_F(Dates, TheWallClockGoesOnFromASetDate) {
    World& world = World::Get();
    world.clock = [now = 5.0]() mutable { return now += 0.25; };
    world.Frame();
    The<WallClock>().Set(*DateTime::Parse("2027-05-01T09:00"));
    world.Frame();
    EXPECT_EQ(DateTime::Now().ToText(), "2027-05-01T09:00:00.25+02:00");
    EXPECT_EQ(DateTime::Now().Midnight().ToText(), "2027-05-01T00:00:00+02:00");
}
