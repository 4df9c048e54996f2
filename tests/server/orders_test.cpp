/*
 * Checks that the orders kept beside a tree give the same results as sorting would. Tree and
 * orders are separate objects, so in the first test random changes to the list go through Leave,
 * Put and Return, in that sequence. The second test searches 5000 entries by value, by key and by
 * a member for which no order is kept.
 */
#include "server/orders.h"

#include <random>

#include <gtest/gtest.h>

namespace {

constexpr const char *instance = "bdm", *list = "Match", *member = "elo";

// Joins the found keys in their order. "none" means that Search gave no answer, unlike the empty
// text, which is an answer without entries.
std::string Keys(const Orders& orders, const Data& tree, std::string_view path, const Orders::Question& question) {
    std::string keys;
    const auto found = orders.Search(instance, path, tree.At(path), question, SIZE_MAX);
    if (!found) return "none";
    for (const auto* entry : *found) keys += entry->first + ' ';
    return keys;
}

}  // namespace

// Compares searches with those in a copy of the list, which is sorted anew for each search.
TEST(OrdersTest, FollowEveryChangeOfTheTree) {
    Orders orders;
    Data tree;
    std::mt19937 chance(1);
    // Leave has to see the tree as it was and Return as it has become; otherwise the orders would
    // not match the entries.
    const auto change = [&](const std::string& path, Data value) {
        orders.Leave(instance, path, tree);
        tree.Put(path, std::move(value));
        orders.Return(instance, path, tree);
    };
    const auto anyone = [&] { return std::string(list) + '/' + std::to_string(chance() % 50); };
    const auto entry = [&] {
        Data record;
        // Fifty possible keys share twenty ratings, so ties are common and their order is compared
        // too.
        record.Put(member, chance() % 20);
        return record;
    };
    // An empty value removes what is at the path. Putting Old at the root replaces the whole tree,
    // so the list also changes from above its own path.
    const std::function<void()> changes[] = {
        [&] { change(list, {}); },
        [&] { change("", tree["Old"]); },
        [&] { change("Old/Match", tree[list]); },
        [&] { change(anyone(), {}); },
        [&] { change(anyone(), 5); },
        [&] { change(anyone(), entry()); },
        [&] { change(anyone() + "/log", 1); },
        [&] { change(anyone() + '/' + member, {}); },
        [&] { change(anyone() + '/' + member, "text"); },
        [&] { change(anyone() + '/' + member + "/deeper", 1); },
        [&] { change(anyone() + '/' + member, chance() % 20); },  // far more often than the others
    };
    for (int i = 0; i < 2000; ++i) {
        // 0 to 9 pick one of the first ten changes; the 40 numbers from 10 to 49 all pick the
        // last.
        changes[std::min<size_t>(chance() % 50, std::size(changes) - 1)]();
        tree.Put("Copy", tree[list]);
        // The last question has its lower bound above its upper one, 12 to 5, and must be answered
        // alike as well.
        for (const Orders::Question& question :
             {Orders::Question{member, {}, {}, {}, {}}, Orders::Question{member, 5, 12, 4, {}},
              Orders::Question{member, 3, {}, {}, 3}, Orders::Question{member, 12, 5, {}, {}}}) {
            ASSERT_EQ(Keys(orders, tree, list, question), Keys(orders, tree, "Copy", question)) << "after change " << i;
        }
    }
}

TEST(OrdersTest, LongListsAreSearchedOnlyInAnOrderThatIsKept) {
    Data tree;
    for (int i = 0; i < 5000; ++i) tree.Put("Match/" + std::to_string(i) + "/elo", i);
    Orders orders;
    orders.Return(instance, "", tree);
    EXPECT_EQ(Keys(orders, tree, list, {"elo", 4000, {}, 2, {}}), "4000 4001 ");
    EXPECT_EQ(Keys(orders, tree, list, {"", "4998", {}, {}, {}}), "4998 4999 ");
    EXPECT_EQ(Keys(orders, tree, list, {"log", {}, {}, 2, {}}), "none");
    // From half way between the bounds, and on at their start. Nothing is found twice.
    EXPECT_EQ(Keys(orders, tree, list, {"elo", 10, 13, 2, {}, 0.5}), "12 13 ");
    // Half way from 10 to 13 is 11.5, so the search begins at 12; a third entry brings it round to
    // 10.
    EXPECT_EQ(Keys(orders, tree, list, {"elo", 10, 13, 3, {}, 0.5}), "12 13 10 ");
    EXPECT_EQ(Keys(orders, tree, list, {"elo", 10, 13, 200, {}, 1}), "10 11 12 13 ");
}
