#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/stage/component.h"
#include "texts/text.h"

class GameWindow;

/// A panel over a shop's cards with details about one of them: what it is, what it does and what it costs.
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
        /// Buys these goods. The panel closes once they are bought, unless it was opened anew by then.
        std::function<Answer<bool>()> buy;
        int gems = 0;  ///< price in gems, as another way to pay; 0: none
        std::function<Answer<bool>()> buyForGems{};
        bool sold = true;         ///< can be bought now
        bool closesShop = false;  ///< the whole shop closes with the panel, so that the player can walk somewhere
    };

    void Created() override;
    /// `describes` is called again after each purchase, since the same goods may cost more then.
    void Open(std::function<Shown()> describes);

private:
    void Show();
    Handler Buy(std::function<Answer<bool>()> buy);

    std::function<Shown()> describe;
    Shown shown;
    Ref<GameWindow> window;
};
