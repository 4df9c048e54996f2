#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Searches in lists. The lists that all players share are kept sorted in the orders by which the game searches them,
/// so a search only touches the entries that it finds.
class Orders {
public:
    Orders();

    // Call `Leave` before and `Return` after every change of a tree, so that the sorted lists follow it.
    void Leave(std::string_view instance, std::string_view path, const Data& tree);
    void Return(std::string_view instance, std::string_view path, const Data& tree);

    struct Question {
        std::string by;                      ///< the member to order by; empty: the key
        Data from, to;                       ///< inclusive; nothing: no bound
        std::optional<int64_t> first, last;  ///< at most this many from the start, or else from the end
        /// Where in the list `first` begins to count, from 0 to 1. It goes on at the list's start when it has reached
        /// the end: nobody can hide entries by adding others before and behind them.
        double start = 0;
    };
    using Found = std::vector<DataMap::const_pointer>;
    /// Returns the entries in ascending order from where it starts, or `std::nullopt` if the list is long and isn't
    /// kept in that order. Stops once they are larger than `most`, so the caller can tell from the size that the result
    /// is incomplete.
    std::optional<Found> Search(std::string_view instance, std::string_view path, const Data& list,
                                const Question& question, size_t most) const;

    /// The keys of the texts in a list that begin with `start`.
    std::vector<std::string> Beginning(std::string_view instance, std::string_view path, std::string_view start) const;

private:
    struct Entry {
        Data value;
        std::string key;
    };
    /// Order of values: nothing, flags, numbers, texts, nodes with children. Equal values are ordered by their keys.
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
