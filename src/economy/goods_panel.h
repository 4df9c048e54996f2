#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/stage/component.h"
#include "texts/text.h"

class GameWindow;

/// One thing of a shop: what it is, what it brings, what it costs. It lies over the shop's cards.
class GoodsPanel : public Component {
public:
    struct Shown {
        Text heading;
        std::string title;
        Text info;
        std::string_view picture;
        std::string brings;
        std::string price;
        std::string_view currency;  ///< its picture
        /// Buys what is shown now, whatever is by then. After a yes the panel closes.
        std::function<Answer<bool>()> buy;
        int gems = 0;  ///< another way to pay; 0: there is none
        std::function<Answer<bool>()> buyForGems{};
        bool sold = true;  ///< now
    };

    void Created() override;
    void Open(Shown what);

private:
    Handler Buy(std::function<Answer<bool>()> buy);

    Shown shown;
    int openings = 0;
    Ref<GameWindow> window;
};
