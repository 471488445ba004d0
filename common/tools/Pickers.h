#pragma once
#include "common/math/Mathf2.h"
#include "engine/core/Log.h"
#include <memory>

namespace KivCommon {

/// Hands out the items of a list at random, each once before any comes again. Where a cycle ends, the same may come twice running.
template <class T> class RandomList {
public:
    bool debug = false;                                 ///< logs what is handed out

    /// The list itself is kept, so it must live as long; what its owner adds comes in the next cycle.
    explicit RandomList(const std::vector<T>& source) : _source(std::shared_ptr<void>(), &source) { Reset(); }
    explicit RandomList(std::vector<T>&& source) : _source(std::make_shared<std::vector<T>>(std::move(source))) { Reset(); }
    virtual ~RandomList() = default;

    /// What is left in this cycle.
    int Count() const { return int(_list.size()); }
    void Reset() {
        if (debug) Log::Info("randomlist reset");
        _list = *_source;
    }
    /// The default value if there is nothing at all.
    T GetAny() { return Take([this] { return Mathf2::BetterRandomInt(0, Count() - 1); }); }

    std::vector<T> GetSource() const { return *_source; }
    std::vector<T> GetRemaining() const { return _list; }
    /// The first that is equal.
    void RemoveFromRemaining(const T& item) {
        if (const auto found = std::find(_list.begin(), _list.end(), item); found != _list.end()) _list.erase(found);
    }
    void AddToRemaining(T item) { _list.push_back(std::move(item)); }

protected:
    template <class Choose> T Take(const Choose& choose) {
        if (_list.empty()) Reset();
        if (_list.empty()) return T();
        const auto at = _list.begin() + choose();
        T item = std::move(*at);
        _list.erase(at);
        if (debug) Log::Info("randomlist ret " + ToText(item));
        if (_list.empty()) Refill(item);
        return item;
    }
    virtual void Refill(const T&) { Reset(); }

    std::shared_ptr<const std::vector<T>> _source;

private:
    static std::string ToText(const T& item) {
        if constexpr (std::is_arithmetic_v<T>) return std::to_string(item);
        else if constexpr (std::is_enum_v<T>) return std::to_string(int(item));
        else if constexpr (requires { std::string(item->Name()); }) return std::string(item->Name());
        else if constexpr (requires { std::string(item->name); }) return item->name;
        else return "an item";
    }

    std::vector<T> _list;
};

/// The same, but never one item twice running, unless it is the only one.
template <class T> class RandomListInTurn : public RandomList<T> {
public:
    using RandomList<T>::RandomList;

protected:
    void Refill(const T& last) override {
        this->Reset();
        if (this->Count() > 1) RandomList<T>::RemoveFromRemaining(last);
    }
};

/// The same, also in the list's own order.
template <class T> class ListInTurn : public RandomListInTurn<T> {
public:
    using RandomListInTurn<T>::RandomListInTurn;

    T GetNext() { return GetItemByIndex(0); }
    /// Takes the item at this place of what is left.
    T GetItemByIndex(int index) { return this->Take([index] { return index; }); }
    /// The last one left begins a new cycle, without it.
    void RemoveFromRemaining(const T& item) {
        RandomList<T>::RemoveFromRemaining(item);
        if (this->Count() == 0) this->Refill(item);
    }

    /// The default value outside the list.
    T GetSourceItemByIndex(int index) const {
        return index >= 0 && index < int(this->_source->size()) ? (*this->_source)[std::size_t(index)] : T();
    }
    /// 0 if it is not there.
    int GetSourceItemIndex(const T& item) const {
        const auto found = std::find(this->_source->begin(), this->_source->end(), item);
        return found == this->_source->end() ? 0 : int(found - this->_source->begin());
    }
};

}
