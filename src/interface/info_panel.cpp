#include "interface/info_panel.h"

#include "interface/sound_fxs.h"
#include "platform/picture/pictures.h"
#include "platform/services/device.h"
#include "platform/services/digest.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"

static const Behaviour known("InfoPanel", Behaviour::Adds<InfoPanel>);

void InfoPanel::Started() {
    infopanel = owner.Need("infopanel");
    infopanel->Need<Button>("okbt").pressed = [this] { CloseWin(); };
    if (Puntos.infover <= 0 || (Settings::Has("infover") && Settings::Whole("infover") >= Puntos.infover)) return;

    std::erase(Puntos.infotext, '\\');
    infopanel->Need<Label>("infotitle").SetText(Puntos.infotitle);
    const bool illustrated = ShowPicture();
    infopanel->Need<Label>("infotext").SetText(illustrated ? Puntos.infotext : "");
    infopanel->Need<Label>("alone").SetText(illustrated ? "" : Puntos.infotext);
    infopanel->SetActive(true);
}

bool InfoPanel::ShowPicture() {
    const auto bytes = FromBase64(Puntos.infoimg1);
    auto& img1 = infopanel->Need<Image>("img1");
    img1.picture = bytes ? Pictures::Decode("news", *bytes) : nullptr;
    return img1.picture;
}

void InfoPanel::CloseWin() {
    SoundFxs::MenuClick();
    Settings::Set("infover", Puntos.infover);
    infopanel->SetActive(false);
}
