#include "server/orders.h"

namespace {

/// Sorting a longer list would hold up everybody else.
constexpr size_t longestToSort = 1000;

int Rank(const Data& value) {
    return value.HasChildren() ? 4 : value.IsText() ? 3 : value.IsNumber() ? 2 : value.Exists() ? 1 : 0;
}

std::string KeyOf(const Data& bound) { return bound.IsText() ? bound.Text() : bound.Json(); }

template <class Container, class Bound, class Entry>
Orders::Found Collect(const Container& all, const Bound* from, const Bound* to, const Orders::Question& question,
                      size_t most, const Entry& entryOf) {
    const auto begin = from ? all.lower_bound(*from) : all.begin(), end = to ? all.upper_bound(*to) : all.end();
    const bool none = from && to && all.key_comp()(*to, *from);
    Orders::Found found;
    size_t size = 0;
    const auto go = [&](auto next, auto last, int64_t amount) {
        for (; next != last && std::ssize(found) < amount && size <= most; ++next) {
            found.push_back(entryOf(*next));
            size += found.back()->second.Size();
        }
    };
    if (none) return found;
    if (question.first || !question.last) {
        const int64_t amount = question.first.value_or(INT64_MAX);
        const double before = question.start > 0 ? question.start * static_cast<double>(std::distance(begin, end)) : 0;
        const auto start = std::next(begin, static_cast<std::ptrdiff_t>(before));
        go(start, end, amount);
        go(begin, start, amount);
    } else {
        go(std::make_reverse_iterator(end), std::make_reverse_iterator(begin), *question.last);
        std::ranges::reverse(found);
    }
    return found;
}

}  // namespace

Orders::Orders()
    : lists{
          {"bdm", "Match", "elo", {}},       // opponents for a raid
          {"us1", "Ranking", "Rating", {}},  // the leaderboards
          {"cl1", "PubClans", "Score", {}},  // the best clans
          {"us1", "SocNicks", "", {}},       // the names of one player: an entry begins with the id
          {"us1", "searcher", "", {}},
      } {}

bool Orders::Ascending::operator()(const Data& a, const Data& b) const {
    if (Rank(a) != Rank(b)) return Rank(a) < Rank(b);
    if (a.IsNumber()) return a.Decimal().value_or(0) < b.Decimal().value_or(0);
    if (a.IsText()) return a.Text() < b.Text();
    return a.Flag().value_or(false) < b.Flag().value_or(false);
}

bool Orders::Ascending::operator()(const Entry& a, const Entry& b) const {
    if ((*this)(a.value, b.value)) return true;
    return !(*this)(b.value, a.value) && KeyOrder()(a.key, b.key);
}

// --- Following the trees ---

template <class Call>
void Orders::ForEachTouched(std::string_view instance, std::string_view path, const Data& tree, const Call& call) {
    const auto below = [](std::string_view node, std::string_view above) {
        return above.empty() || (node.starts_with(above) && node.size() > above.size() && node[above.size()] == '/');
    };
    for (List& list : lists) {
        if (list.instance != instance) continue;
        const auto tell = [&](const std::string& key, const Data& entry) {
            call(list.order, Entry{list.by.empty() ? entry : entry.At(list.by), key});
        };
        const Data& node = tree.At(list.path);
        if (path == list.path || below(list.path, path)) {
            for (const auto& [key, entry] : node.Children()) tell(key, entry);
        } else if (below(path, list.path)) {
            const std::string_view rest = path.substr(list.path.size() + 1);
            const std::string key(rest.substr(0, rest.find('/')));
            if (node[key].Exists()) tell(key, node[key]);
        }
    }
}

void Orders::Leave(std::string_view instance, std::string_view path, const Data& tree) {
    ForEachTouched(instance, path, tree, [](Order& order, const Entry& entry) { order.erase(entry); });
}

void Orders::Return(std::string_view instance, std::string_view path, const Data& tree) {
    ForEachTouched(instance, path, tree, [](Order& order, Entry&& entry) { order.insert(std::move(entry)); });
}

// --- Searching ---

const Orders::Order* Orders::Kept(std::string_view instance, std::string_view path, std::string_view by) const {
    for (const List& list : lists) {
        if (list.instance == instance && list.path == path && list.by == by) return &list.order;
    }
    return nullptr;
}

std::optional<Orders::Found> Orders::Search(std::string_view instance, std::string_view path, const Data& list,
                                            const Question& question, size_t most) const {
    const DataMap& children = list.Children();
    const Data &from = question.from, &to = question.to;
    if (question.by.empty()) {
        const std::string first = KeyOf(from), last = KeyOf(to);
        return Collect(children, from.Exists() ? &first : nullptr, to.Exists() ? &last : nullptr, question, most,
                       [](const auto& child) { return &child; });
    }
    Order sorted;
    const Order* order = Kept(instance, path, question.by);
    if (!order) {
        if (children.size() > longestToSort) return std::nullopt;
        for (const auto& [key, child] : children) sorted.insert({child.At(question.by), key});
        order = &sorted;
    }
    return Collect(*order, from.Exists() ? &from : nullptr, to.Exists() ? &to : nullptr, question, most,
                   [&](const Entry& entry) { return &*children.find(entry.key); });
}

std::vector<std::string> Orders::Beginning(std::string_view instance, std::string_view path,
                                           std::string_view start) const {
    std::vector<std::string> keys;
    const Order& order = *Kept(instance, path, "");
    for (auto next = order.lower_bound(Data(start)); next != order.end(); ++next) {
        if (!next->value.IsText() || !next->value.Text().starts_with(start)) break;
        keys.push_back(next->key);
    }
    return keys;
}
