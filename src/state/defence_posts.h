#pragma once

#include <algorithm>
#include <iterator>

/// The soldiers at the three posts of a nest's defence: inside, outside and with the queen; as numbers or in percent.
struct DefencePosts {
    int in, out, queen;

    int Sum() const { return in + out + queen; }
    /// Distributes the soldiers by percentages. If these add up to 100, soldiers left over by rounding go to the
    /// largest post, or to the first of several equally large ones.
    static DefencePosts Of(int soldiers, const DefencePosts& percent) {
        const int shares[] = {percent.in, percent.out, percent.queen};
        int posts[] = {soldiers * shares[0] / 100, soldiers * shares[1] / 100, soldiers * shares[2] / 100};
        if (percent.Sum() == 100) {
            posts[std::ranges::max_element(shares) - shares] += soldiers - posts[0] - posts[1] - posts[2];
        }
        return {posts[0], posts[1], posts[2]};
    }
};
