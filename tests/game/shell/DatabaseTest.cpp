// Questions to the databases.
#include "engine/core/Random.h"
#include "game/shell/assets/AssetLoader.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/DialogueDatabase.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/JobDatabase.h"
#include "game/shell/databases/LanguageDatabase.h"
#include "game/shell/databases/MiscDatabase.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/PlayableDatabase.h"
#include "game/shell/databases/PropsDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/databases/UnlockableDatabase.h"
#include "game/core/messaging/MessageCenter.h"
#include "tests/tools/Item.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::House::Database;
using Data::GameRewardPointType, Data::GameRewardType, Data::MinigameType, Data::RewardType;
using testing::ElementsAre;

// Asks the databases for rewards, boxes, dialogues, languages and the like, and compares the
// answers with a small catalogue. The fixture writes that catalogue as JSON into the memory of the
// world's resources, and Resource hands out the databases read from it, so expected numbers can be
// traced back to the text. Playables, props and event lists are filled by hand instead. The last
// tests draw periodic events at random and send them through the MessageCenter to listeners that
// write down what they hear.
static std::vector<int> IDsOf(const auto& all, auto id) {
    std::vector<int> ids;
    for (const auto& one : all) ids.push_back(std::invoke(id, one));
    return ids;
}

/// One small catalogue for all.
class Databases : public testing::Test {
protected:
    Databases() {
        world.resources.folders = {"build/content", "assets"};        // which know the items
        auto& files = world.resources.memory;
        // Number 5 is a hat of both actors, which shows who wins a search. Mibu has no gift
        // dialogue and no sorting numbers, so her answers show the defaults. One category is given
        // as a number, the others by name.
        files["data/reward_database.json"] = R"({ "Database": [
            { "Name": "Kivo", "ActorId": 1, "DefaultGiftDialogueID": 4,
              "defaultHat": { "ID": 20001, "SortingId": 1 }, "defaultClothes": { "ID": 20002, "SortingId": 2 },
              "HatsEntries": [ { "ID": 20003, "UnlockedByDefault": true, "CollectionCategory": 9 }, { "ID": 5 } ],
              "FurnitureEntries": [ { "ID": 20004, "SortingId": 7, "CollectionCategory": "Fantasy" } ] },
            { "Name": "Mibu", "ActorId": 2, "defaultHat": { "ID": 30005 }, "defaultClothes": { "ID": 30006 },
              "HatsEntries": [ { "ID": 5 } ], "ClothesEntries": [ { "ID": 30007, "CollectionCategory": "Fantasy" } ] } ] })";
        // Content 11 lies in the box with ID 2, so the two kinds of number cannot be confused
        // unnoticed. JobBakery has two lists on purpose, for the question in FindBoxes that cannot
        // be answered from one.
        files["data/gamereward_database.json"] = R"({ "Database": [
            { "Name": "Games", "GameRewardPointType": "MiniGame", "Failback": true, "Rewards": [
                { "ID": 1, "Type": "ActorReward", "ContentID": 20003 }, { "ID": 2, "Type": "Unlockable", "ContentID": 11 },
                { "ID": 3, "Type": "ActorReward", "ContentID": 30007 } ] },
            { "Name": "Doctor", "GameRewardPointType": "JobDoctor", "Sequenced": true, "Rewards": [
                { "ID": 4, "Type": "ActorReward", "ContentID": 7 }, { "ID": 5, "Type": "ActorReward", "ContentID": 5 },
                { "ID": 6, "Type": "ActorReward", "ContentID": 6 } ] },
            { "GameRewardPointType": "JobBakery", "Sequenced": true }, { "GameRewardPointType": "JobBakery" } ] })";
        files["data/unlockable_database.json"] = R"({ "Database": [
            { "ID": 3, "ContentType": "GameColors", "StageType": "Games", "Lock": "Unlocked" },
            { "ID": 11, "SortingIndex": 1, "ContentType": "BookColors" } ] })";
        files["data/dialogues_database.json"] = R"({ "Database": [
            { "Name": "a", "ActorId": 1 }, { "Name": "b", "ActorId": 2 }, { "Name": "c", "ActorId": 1 } ] })";
        // One language is given by number, one by name, and French stands here without being
        // enabled.
        files["data/language_database.json"] = R"({ "FallBackLanguage": "German", "Database": [
            { "Value": 5, "Enabled": true }, { "Value": "German", "Enabled": true }, { "Value": "French" } ] })";
    }
    World world;
};

TEST_F(Databases, FindRewards) {
    const auto rewards = Resource::RewardDatabase();
    EXPECT_EQ(rewards, Resource::RewardDatabase());
    struct Case { int id; RewardType type; int actor, gift; };
    // For 5 the first actor in the file wins. Number 20001 is Kivo's default hat, and default
    // outfits are not found as rewards, so it comes back as Unassigned, just like -1. A gift of -1
    // means that the actor names no dialogue.
    for (const Case& one : {Case{20003, RewardType::Hat, 1, 4}, {20004, RewardType::Furniture, 1, -1}, {30007, RewardType::Clothes, 2, -1},
                            {5, RewardType::Hat, 1, 4}, {20001, RewardType::Unassigned, 0, -1}, {-1, RewardType::Unassigned, 0, -1}})
        for (int again = 0; again < 2; ++again) {
            // Each number is asked for twice, so that an answer which changes after the first
            // search is noticed.
            const auto found = rewards->FindByID(one.id);
            EXPECT_EQ(std::tuple(found.Type, found.ActorID, found.DefaultGiftDialogueID), std::tuple(one.type, one.actor, one.gift)) << one.id;
        }
    // The order is that of the file, actor by actor, and 5 comes twice because both own it:
    // duplicates are kept.
    EXPECT_THAT(rewards->GetAllRewardId(), ElementsAre(20003, 5, 20004, 5, 30007));
    // For each actor the clothes come before the hat, the other way round than in the file.
    EXPECT_THAT(rewards->GetDefaultOutfitsId(), ElementsAre(20002, 20001, 30006, 30005));
    // The three are 20004 and 30007, which name the category, and 20003, whose 9 has to be read as
    // the same one.
    EXPECT_EQ(rewards->GetAllRewardByCategoryType(House::CollectionCategory::Fantasy).size(), 3u);
    // Both offsets must give the same numbers, so 0 acts like -10000. Kivo's clothes have
    // SortingId 2 and become -9998, his hat with 1 becomes -9999, and Mibu's things, which have
    // none, stay at -10000.
    for (const int offset : {-10000, 0})
        EXPECT_THAT(IDsOf(rewards->GetDefaultOutfits(offset), &RewardDatabase::Result::SortingId), ElementsAre(-9998, -9999, -10000, -10000));
    // The second call goes on from the first, although no reward was added in between: a number
    // once given is not given again.
    EXPECT_EQ(rewards->GetNextRewardID(2), 30001);
    EXPECT_EQ(rewards->GetNextRewardID(2), 30002);
}

TEST_F(Databases, FindBoxes) {
    const auto boxes = Resource::GameRewardDatabase();
    const auto contents = [](const GameRewardDatabase::Boxes& all) { return IDsOf(all, &Base::GameRewardEntry::ContentID); };
    bool sequenced = true;
    // Leaving out 5 keeps the order of the others, 7 before 6, as a sequenced list needs it.
    EXPECT_THAT(contents(boxes->GetAllRewardsExcept(GameRewardPointType::JobDoctor, GameRewardType::ActorReward, {5}, sequenced)), ElementsAre(7, 6));
    EXPECT_TRUE(sequenced);
    for (const auto none : {GameRewardPointType::GamePiano, GameRewardPointType::JobBakery}) {      // no list, and two
        // Set to true before each question, so the false below must come from the call.
        sequenced = true;
        EXPECT_TRUE(boxes->GetAllRewardsExcept(none, GameRewardType::ActorReward, {}, sequenced).empty());
        EXPECT_FALSE(sequenced);
    }
    // The failback list is the one of the games. Of its three boxes 20003 is excluded and 11 is an
    // Unlockable, which leaves 30007.
    EXPECT_THAT(contents(boxes->GetAllRewardsFromFailbackExcept(GameRewardType::ActorReward, {20003})), ElementsAre(30007));
    EXPECT_THAT(boxes->GetAllRewardIDs(GameRewardPointType::MiniGame, GameRewardType::Unlockable), ElementsAre(11));
    EXPECT_EQ(boxes->GetRewardById(11)->ID, 2);
    EXPECT_EQ(boxes->GetRewardById(-1), nullptr);
    EXPECT_EQ(boxes->GetRewardById(2), nullptr) << "the number of a box is not what it holds";
    // Asking for a missing list directly throws, while GetAllRewardsExcept above answers the same
    // type with an empty result.
    EXPECT_THROW(boxes->GetRewardList(GameRewardPointType::GamePiano), std::out_of_range);
    GameRewardDatabase::Boxes unlocked, locked;
    // The word is matched against the reward point type, not the list's name: "Doctor" lacks it,
    // JobDoctor has it. Of that list 7 is owned and goes to unlocked, while 5 and 6 go to locked.
    // The boxes of the games appear in neither.
    boxes->GetAllRewardListById({7}, "Job", unlocked, locked);
    EXPECT_THAT(contents(unlocked), ElementsAre(7));
    EXPECT_THAT(contents(locked), ElementsAre(5, 6));
}

TEST_F(Databases, FindTheRest) {
    const auto languages = Resource::LanguageDatabase();
    EXPECT_TRUE(languages->SupportsLanguage(KivBaseLanguage::German));
    // French is in the database but not enabled, Thai is not in it at all. Both count as
    // unsupported.
    EXPECT_FALSE(languages->SupportsLanguage(KivBaseLanguage::French) || languages->SupportsLanguage(KivBaseLanguage::Thai));

    const auto dialogues = Resource::DialoguesDatabase();
    EXPECT_THAT(dialogues->ListFilteredByActor(1), ElementsAre("a", "c"));
    // The second number counts within the actor's own dialogues, from 0. Actor 1 has "a" and "c",
    // so place 1 is "c", although "c" stands third in the whole list.
    EXPECT_EQ(dialogues->ResolveByActor(1, 1)->Name, "c");
    EXPECT_EQ(dialogues->ResolveByActor(1, 2), nullptr);
    EXPECT_EQ(dialogues->ResolveByActor(1, -1), nullptr);
    EXPECT_EQ(dialogues->Get(3), nullptr);

    PlayableDatabase playables;
    playables.Database.resize(2);
    playables.Database[0].Name = "first";
    // GameMemory stands in both lists and JobDoctor in one, which the check for playables below
    // depends on.
    playables.Database[0].Playables = {{MinigameType::GameColors, {}, {}}, {Item("GameMemory"), {}, {}}};
    playables.Database[1].Playables = {{Item("GameMemory"), GameRewardPointType::GamePiano, {}},
                                       {Item("JobDoctor"), GameRewardPointType::JobDoctor, {}}};
    EXPECT_EQ(playables.Find(Item("JobDoctor"))->GameRewardPointType, GameRewardPointType::JobDoctor);
    EXPECT_EQ(playables.Find(Item("JobBakery")), nullptr);
    // The answer is the name of another list that has the same item. The item's own place does not
    // count, so JobDoctor, which stands nowhere else, gives nothing.
    EXPECT_EQ(playables.CheckPlayable(playables.Database[1].Playables[0]), "first");
    EXPECT_EQ(playables.CheckPlayable(playables.Database[1].Playables[1]), std::nullopt);

    PropsDatabase props;
    // Two entries share the same ids. Removing by ids takes away just one of them, the later, so
    // "lamp" stays.
    props.Database = {{"lamp", {1, 2}}, {"door", {3}}, {"lamp again", {1, 2}}};
    EXPECT_TRUE(props.Contained({1, 2}));
    props.RemoveFromDb({1, 2});
    // Ids that no entry has change nothing.
    props.RemoveFromDb({9});
    EXPECT_THAT(*props.ListEntryNames(), ElementsAre("lamp", "door"));
}

TEST_F(Databases, KeepTheirNumbersWhenTheyAreEdited) {
    const auto items = Resource::UnlockableDatabase();
    // Writes each entry as ID/SortingIndex in list order, so one text shows place, identity and
    // sorting together.
    const auto order = [&] {
        std::string all;
        for (const auto& one : *items) all += std::to_string(one.ID) + "/" + std::to_string(one.SortingIndex) + " ";
        return all;
    };
    // The first entry cannot go up nor the last one down. Both calls refuse and leave the list
    // alone.
    EXPECT_FALSE(items->MoveEntryUp(0) || items->MoveEntryDown(1));
    // Moving swaps the entries and numbers the sorting anew from 0. The IDs travel with their
    // entries, because saved progress refers to them.
    EXPECT_TRUE(items->MoveEntryUp(1));
    EXPECT_EQ(order(), "11/0 3/1 ");
    // The empty entry gets the ID after the highest one, 11 + 1 = 12, not one taken from the
    // length of the list.
    items->Add({});
    EXPECT_EQ(order(), "11/0 3/1 12/2 ");
    // The copy of entry 1 goes to the end and keeps its sorting index of 1, so two entries share
    // that index until the next renumbering.
    items->Duplicate(1);
    items->Get(3)->ID = 4;
    EXPECT_EQ(order(), "11/0 3/1 12/2 4/1 ");
    // Entry 3 still counts as duplicated after its copy became number 4, so a different ID does
    // not make two entries different.
    EXPECT_TRUE(items->IsDuplicated(*items->Get(1)));
    // Removing closes the gap: the sorting runs 0, 1, 2 again, which also settles the index that
    // the copy had shared.
    items->Remove(*items->Get(0));
    EXPECT_EQ(order(), "3/0 12/1 4/2 ");
    // A copy with equal contents lives at another address. Remove looks for the very entry, so the
    // list stays as it is.
    items->Remove(Base::Unlockable(*items->Get(0)));
    EXPECT_EQ(order(), "3/0 12/1 4/2 ") << "one like it is not it";
    // BookColors was number 11, removed above. Asking Resource again shows the edited list, not a
    // fresh reading of the file.
    EXPECT_EQ(Resource::UnlockableDatabase()->FindByContentType(Item("BookColors")), nullptr);
}

TEST_F(Databases, NothingStaysInMemoryOnDemand) {
    using Core::ContentManagement::AssetLoader;
    bool isCalled = false;
    const std::function<void(Ref<Asset>)> call = [&](const Ref<Asset>&) { isCalled = true; };
    // The exception has to come before the callback, or the caller would be told of an asset and
    // of a failure at once.
    EXPECT_THROW(AssetLoader::Load("data/misc_database", call, true), std::logic_error);
    EXPECT_FALSE(isCalled);
    EXPECT_THROW(AssetLoader::Unload("data/misc_database"), std::logic_error);
}

// Events

TEST_F(Databases, NoEventComesTwiceInARow) {
    for (std::uint64_t seed = 1; seed <= 50; ++seed) {
        The<Random>().Seed(seed);
        for (int count = 0; count <= 5; ++count) {
            Base::PeriodicEventList list;
            list.Entries.resize(std::size_t(count));
            std::map<const Base::PeriodicEvent*, int> drawn;
            const Base::PeriodicEvent* last = nullptr;
            for (int i = 0; i < 400; ++i) {
                // An empty list answers with null, which the map below counts like any other
                // result.
                const auto* event = list.GetRandomEntry();
                // With fewer than two entries there is nothing else to draw, so the rule holds
                // from two upwards.
                ASSERT_TRUE(count < 2 || event != last) << "seed " << seed;
                ++drawn[last = event];
            }
            // For an empty list the one key is null, hence at least 1.
            EXPECT_EQ(int(drawn.size()), std::max(count, 1));
            EXPECT_EQ(last == nullptr, count == 0);
            // Each entry must come up more than half as often as an even share. With five entries
            // that share is 400 / 5 = 80, and the bound is 200 / 5 = 40.
            for (const auto& [event, times] : drawn) EXPECT_GT(times, 200 / std::max(count, 1)) << "seed " << seed;
        }
    }
}

// Empty, because the listener below only asks whether a graph has come or not.
class DialogueGraph : public Asset {};

TEST_F(Databases, EventsBecomeMessages) {
    using namespace Core::Messaging;
    struct Ear : Tracked {
        void Bark(int id) { heard += "bark " + std::to_string(id) + ", "; }
        void Dialogue(Ref<DialogueGraph> graph) { heard += graph ? "a graph, " : "no graph, "; }
        void Forward(Ref<SceneObject> thing) { heard += thing ? thing->name : "nothing, "; }
        std::string heard;
    } ear, other;
    MessageCenter& bus = MessageCenter::Instance();
    // The number in braces is the actor who is meant. Bark 1 belongs to actor 2, so ear hears it,
    // and other, listening for actor 1, must stay silent.
    bus.AddEventListener(MessageID::Gameplay_Bark, &ear, &Ear::Bark, {2});
    bus.AddEventListener(MessageID::Gameplay_Bark, &other, &Ear::Bark, {1});
    bus.AddEventListener(MessageID::Gameplay_DialogueRequired, &ear, &Ear::Dialogue, {2});
    bus.AddEventListener(MessageID::DES_GiftTakeMe, &ear, &Ear::Forward, MessageReceiverID::DES_MESSAGE);
    // These barks have no ID, so BarkId 1 can only mean the second place, counted from 0. Dialogue
    // 1 is likewise the second, "b" of actor 2, and it names no graph.
    world.resources.memory["data/barks_database.json"] = R"({ "Database": [ {}, { "ActorId": 2 } ] })";
    Base::PeriodicEvent event;
    event.BarkId = event.DialogueId = 1;
    event.MessageID = MessageID::DES_GiftTakeMe;
    for (const auto type : {Base::PeriodicEventType::Bark, Base::PeriodicEventType::Dialogue, Base::PeriodicEventType::Forward}) {
        event.EventType = type;
        // Only the field that fits the type is used each time: BarkId, DialogueId, then MessageID.
        // All three stay filled, so a mix-up would show in what is heard.
        event.TriggerEvent();
    }
    EXPECT_EQ(ear.heard, "bark 1, no graph, nothing, ");
    EXPECT_EQ(other.heard, "");
}
