/*
 * Describes what the honeydew shop and the resin shop sell, one row for each bonus. A row points
 * to the live level in Puntos, so raising the level through it takes effect in the state itself,
 * while prices and values come from the constant tables of ShopState. The header's extern
 * declarations make these constexpr arrays visible to other files, and they also give the number
 * of rows, so a new row needs a new count there.
 */
#include "state/shops.h"

#include "texts/shops.h"

// The level indexes both tables. For workers' speed, level 3 costs 200 to reach and has the value
// 15, which "+$b%" turns into "+15%". Beyond the highest level a price table repeats its last
// entry, so the end of a bonus shows only in Top(). The last row helps unbought: at level 0, 10
// soldiers already follow.
constexpr ShopBonus honeyShop[] = {
    // clang-format off
    {&Puntos.shops.hshonlv, &ShopState::hshonprice, &Puntos.stock.honeyammount, Lang::hs1, Lang::hst1,
     "icon/shop_honeydew", ShopState::hshonbonus, "x$b"},
    {&Puntos.shops.hswspeedlv, &ShopState::hswspeedprice, &Puntos.stock.honeyammount, Lang::hs2, Lang::hst2,
     "icon/shop_workers_speed", ShopState::hswspeedbonus, "+$b%"},
    {&Puntos.shops.hsegglv, &ShopState::hseggprice, &Puntos.stock.honeyammount, Lang::hs3, Lang::hst3,
     "icon/shop_hatching", ShopState::hseggbonus, "-$b%"},
    {&Puntos.shops.hssspeedlv, &ShopState::hssspeedprice, &Puntos.stock.honeyammount, Lang::hs4, Lang::hst4,
     "icon/shop_soldiers_speed", ShopState::hssspeedbonus, "+$b%"},
    {&Puntos.shops.hsshplv, &ShopState::hsshpprice, &Puntos.stock.honeyammount, Lang::hs5, Lang::hst5,
     "icon/shop_soldiers_strength", ShopState::hsshpbonus, "+$b%"},
    {&Puntos.shops.hsfuselv, &ShopState::hsfuseprice, &Puntos.stock.honeyammount, Lang::hs6, Lang::hst6,
     "icon/shop_fusion", ShopState::hsfusebonus, "+$b%"},
    {&Puntos.shops.hspplv, &ShopState::hsppprice, &Puntos.stock.honeyammount, Lang::hs7, Lang::hst7,
     "icon/chrysanthemum", ShopState::hsppbonus, "$b{s}"},
    {&Puntos.shops.hsiplv, &ShopState::hsipprice, &Puntos.stock.honeyammount, Lang::hs8, Lang::hst8,
     "icon/lavender", ShopState::hsipbonus, "$b{s}"},
    {&Puntos.shops.hsarlv, &ShopState::hsarprice, &Puntos.stock.honeyammount, Lang::hs9, Lang::hst9,
     "icon/shop_army", ShopState::hsarbonus, "$b", true},
    // clang-format on
};

// The hive's row has no values because its times are texts in `rsbeebonustx`, which the server may
// replace. The flytrap's rows leave out both values and `reads`, so their level is shown. Its
// speed and range name `rsvhplv` as their opener: health has to be bought before either of them.
constexpr ShopBonus resinShop[] = {
    // clang-format off
    {&Puntos.shops.rssmaxlv, &ShopState::rssmaxprice, &Puntos.stock.resineammount, Lang::rs1, Lang::rst1,
     "icon/shop_soldiers_most", ShopState::rssmaxbonus, "$b"},
    {&Puntos.shops.rsdeflv, &ShopState::rsdefprice, &Puntos.stock.resineammount, Lang::rs2, Lang::rst2,
     "icon/shop_garrison", ShopState::rsdefbonus, "$b"},
    {&Puntos.shops.rspspeedlv, &ShopState::rspspeedprice, &Puntos.stock.resineammount, Lang::rs3, Lang::rst3,
     "icon/shop_player_speed", ShopState::rspspeedbonus, "+$b%"},
    {&Puntos.shops.rsplatklv, &ShopState::rsplatkprice, &Puntos.stock.resineammount, Lang::rs4, Lang::rst4,
     "icon/shop_player_attack", ShopState::rsplatkbonus, "$b%", true},
    {&Puntos.shops.rsbeelv, &ShopState::rsbeeprice, &Puntos.stock.resineammount, Lang::rs6, Lang::rst6,
     "icon/shop_disguise_time", {}, "$b{m}", true},
    {&Puntos.shops.rsvhplv, &ShopState::rsvhpprice, &Puntos.stock.resineammount, Lang::rs7, Lang::rst7,
     "icon/flytrap_health"},
    {&Puntos.shops.rsvatklv, &ShopState::rsvatkprice, &Puntos.stock.resineammount, Lang::rs8, Lang::rst8,
     "icon/flytrap_speed", {}, {}, false, &Puntos.shops.rsvhplv},
    {&Puntos.shops.rsvrangelv, &ShopState::rsvrangeprice, &Puntos.stock.resineammount, Lang::rs9, Lang::rst9,
     "icon/flytrap_range", {}, {}, false, &Puntos.shops.rsvhplv},
    // clang-format on
};
