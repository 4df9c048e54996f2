/*
 * Adds up promised goods from a registry of pointers into the living Promise objects.
 */
#include "state/promise.h"

#include "state/stocks.h"

namespace {
std::vector<const std::vector<Goods>*> all;
}

// `this->` matters: the plain name is the parameter, which has been moved from and ends with the
// constructor.
Promise::Promise(std::vector<Goods> goods) : goods(std::move(goods)) { all.push_back(&this->goods); }
Promise::~Promise() { std::erase(all, &goods); }

int64_t Promise::Of(int* stock) {
    int64_t amount = 0;
    for (const auto* goods : all) {
        for (const Goods& part : *goods) amount += part.stock == stock ? part.amount : 0;
    }
    return amount;
}
