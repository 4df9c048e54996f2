#pragma once

#include <algorithm>
#include <iterator>

/// How many soldiers stand at each of the three posts of a nest that is raided, or how many percent of them should.
struct DefencePosts {
    int in, out, queen;

    int Sum() const { return in + out + queen; }
    /// If all of them were given a post, the largest one takes what rounding leaves over; of equals the first.
    static DefencePosts Of(int soldiers, const DefencePosts& percent) {
        const int shares[] = {percent.in, percent.out, percent.queen};
        int posts[] = {soldiers * shares[0] / 100, soldiers * shares[1] / 100, soldiers * shares[2] / 100};
        if (percent.Sum() == 100) {
            posts[std::ranges::max_element(shares) - shares] += soldiers - posts[0] - posts[1] - posts[2];
        }
        return {posts[0], posts[1], posts[2]};
    }
};
