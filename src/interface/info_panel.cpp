#include "interface/info_panel.h"

#include "interface/sound_fxs.h"
#include "platform/picture/pictures.h"
#include "platform/services/device.h"
#include "platform/services/services.h"
#include "platform/stage/digest.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/settings.h"

static const Behaviour known("InfoPanel", Behaviour::Adds<InfoPanel>);

namespace {

/// Each world numbers its own news.
std::string LastClosed() {
    const std::string host = Services::DistantHost();
    return host.empty() ? "infover" : "infover " + host;
}

}  // namespace

bool InfoPanel::WasClosed() {
    return Settings::Has(LastClosed()) && Settings::Whole(LastClosed()) >= Puntos.settings.infover;
}

void InfoPanel::Started() {
    infopanel = owner.Need("infopanel");
    infopanel->Need<Button>("okbt").pressed = [this] { CloseWin(); };
    if (Puntos.settings.infover <= 0 || WasClosed()) return;

    std::erase(Puntos.settings.infotext, '\\');
    infopanel->Need<Label>("infotitle").SetText(Puntos.settings.infotitle);
    const bool illustrated = ShowPicture();
    infopanel->Need<Label>("infotext").SetText(illustrated ? Puntos.settings.infotext : "");
    infopanel->Need<Label>("alone").SetText(illustrated ? "" : Puntos.settings.infotext);
    infopanel->SetActive(true);
}

bool InfoPanel::ShowPicture() {
    const auto bytes = FromBase64(Puntos.settings.infoimg1);
    auto& img1 = infopanel->Need<Image>("img1");
    img1.picture = bytes ? Pictures::Decode("news", *bytes) : nullptr;
    return img1.picture;
}

void InfoPanel::CloseWin() {
    SoundFxs::MenuClick();
    Settings::Set(LastClosed(), Puntos.settings.infover);
    infopanel->SetActive(false);
}
