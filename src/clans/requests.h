#pragma once

#include <string>
#include <vector>

#include "clans/clan_part.h"
#include "platform/services/database.h"
#include "state/clan.h"

/// The ways into a clan that need a word of its officers. Who without a clan was accepted joins at once, wherever he is
/// on the map; who is invited finds it in the social window.
class JoinRequests : public ClanPart {
public:
    void Entered() override;
    /// Somebody asks to join the player's clan, or nobody does any more.
    void Changed() override;
    /// Takes the first clan that has said yes and still has a place; otherwise listens for one.
    void Alone() override;

    /// Clans that would like to have the player.
    const std::vector<ClanInvite>& Invitations() const { return clinv; }

private:
    Handler CheckReqsAccepted();
    Handler ReadInvitations(Data notices);
    void Forget();

    Listener accepted, invited;
    std::vector<std::string> clans;  ///< that have said yes
    std::vector<ClanInvite> clinv;
    bool checking = false;
};

/// The officers' list of those who ask.
class RequestPanel : public ClanPage {
public:
    void ClickReqBT();
    static Handler ClickReqAccept(std::string id);
    static Handler ClickReqReject(std::string id);

protected:
    void Show() override;
};

/// The officers' window from which a player is invited by name.
class InvitePanel : public Component {
public:
    void Created() override;

    void ClickInvite();
    Handler Invite(std::string name);
    Handler ConfirmInvite();

private:
    void Tell(const std::string& tip, const std::string& id = "");

    std::string playertoinviteid;  ///< empty until the name in the field is known to be somebody's
};

/// The clans that want a player without one.
class Invitations : public ClanPage {
public:
    static Handler ClickReject(std::string clan);

protected:
    void Show() override;
};
