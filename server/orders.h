#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Searches in lists. Those that all players share are kept in the orders by which the game searches them: a search
/// touches what it finds, not the list.
class Orders {
public:
    Orders();

    // Around every change of a tree, so that the orders follow it.
    void Leave(std::string_view instance, std::string_view path, const Data& tree);
    void Return(std::string_view instance, std::string_view path, const Data& tree);

    struct Question {
        std::string by;                      ///< the member to order by; empty: the key
        Data from, to;                       ///< both included; nothing: no bound
        std::optional<int64_t> first, last;  ///< at most so many from the start, or else from the end
    };
    using Found = std::vector<DataMap::const_pointer>;
    /// In ascending order. None when the list is long and nobody keeps that order. What takes more room than `most` is
    /// cut off there, and so larger still.
    std::optional<Found> Search(std::string_view instance, std::string_view path, const Data& list,
                                const Question& question, size_t most) const;

    /// The keys of a list of texts whose text begins like this.
    std::vector<std::string> Beginning(std::string_view instance, std::string_view path, std::string_view start) const;

private:
    struct Entry {
        Data value;
        std::string key;
    };
    /// Nothing, flags, numbers, texts, then what has children; equal ones by their keys.
    struct Ascending {
        using is_transparent = void;
        bool operator()(const Data& a, const Data& b) const;
        bool operator()(const Entry& a, const Entry& b) const;
        bool operator()(const Entry& a, const Data& b) const { return (*this)(a.value, b); }
        bool operator()(const Data& a, const Entry& b) const { return (*this)(a, b.value); }
    };
    using Order = std::set<Entry, Ascending>;
    struct List {
        std::string_view instance, path;
        std::string_view by;  // empty: the entry itself
        Order order;
    };
    template <class Call>
    void ForEachTouched(std::string_view instance, std::string_view path, const Data& tree, const Call& call);
    const Order* Kept(std::string_view instance, std::string_view path, std::string_view by) const;

    std::vector<List> lists;
};
