#pragma once

#include <string_view>

#include "platform/stage/component.h"

/// Pages of which one shows at a time, and the buttons that switch between them. Their names belong together:
/// "honeytab" shows "honeypanel" or "honeycanvas". The first page is open until another is chosen.
///
///     <panel name="shoppanel" ... does="Window Tabs">
///       <button name="pherotab" look="tab" says="pheromones"/>
///       <button name="honeytab" look="tab" says="honeydew"/>
///       <group name="pheropanel"> ... </group>
///       <group name="honeypanel"> ... </group>
///     </panel>
///
/// A page that has to be written anew whenever it shows does so in `Enabled`.
class Tabs : public Component {
public:
    void Created() override;

    /// Shows "honeypanel" for "honey".
    void Show(std::string_view page);
    bool Shows(std::string_view page) const;

private:
    std::string shown;
};
