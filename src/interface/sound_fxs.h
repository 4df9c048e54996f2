#pragma once

/// The short sounds of the interface and the choice of music. Sounds ask the player's switch; who starts music asks it
/// too (`Puntos.music`).
class SoundFxs {
public:
    static void MenuClick();   ///< most buttons
    static void MenuClick2();  ///< something was bought or begun
    static void MenuOpen();
    static void Tick();  ///< a letter appears
    static void Blim();  ///< a notice
    static void Hit();
    static void FuseOk();
    static void FuseFail();
    static void Atk();
    static void Spin();
    static void Secret();
    static void TurnBeeBuzz(bool on);

    static void MusicBG();
    static void MusicDung();
    static void MusicBee();
    static void EndMusicBee();
    static void DisableAllMusic();
    /// What suits the place where the player is.
    static void ResumeMusic();
};
