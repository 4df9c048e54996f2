#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/single.h"
#include "server/clan_texts.h"
#include "state/clan.h"

/// The player's clan as the world has it, while the home map is open. Windows read it and are written from it: see
/// ClanPage. Whoever writes something that is not heard again tells it here too.
///
/// The members are `Puntos.clan.clmembers`, in the order in which they came. Of the others only coming and going is
/// heard: their names, ranks and ratings are read when somebody wants to see them.
class ClanMirror : public Single<ClanMirror> {
public:
    /// Somebody who asks the clan for goods.
    struct Asker {
        std::string id;
        GiftRequest request;
    };
    /// What newcomers are asked for.
    struct Terms {
        int qc = 1, elo = ClanLimits::lowestElo;
        bool byRequest = false;
    };

    void Frame() override;

    /// The clan has been read, and the player is in it.
    bool Loaded() const { return loaded; }
    /// Grows with every change.
    int Changes() const { return changes; }
    /// Something was changed here by hand.
    void Touch() { ++changes; }

    /// All that may have changed in the members' records.
    Handler ReadMembers();

    /// Null for who is no member.
    static ClanMember* Find(std::string_view id);
    bool IsOnline(std::string_view id) const;
    /// Who asks to join, and who asks for a gift.
    const std::vector<ClanMember>& Requests() const { return requests; }
    const std::vector<Asker>& Askers() const { return askers; }

    /// What the clan has together, under the keys of "Upds".
    const Data& Upds() const { return upds; }
    /// The same, read as a number; 0 for what is none.
    int64_t Number(std::string_view key) const { return upds[key].Whole().value_or(0); }
    /// What the player has just written there himself, and need not be told.
    void Foresee(std::string_view key, Data value);
    Terms terms;

    int Level() const;
    int Places() const { return ClanState::cllevelmember[Level()]; }
    bool Full() const;
    int Score() const;

    // --- For ClanStart ---
    void Begin(const Data& upds, const Terms& terms);
    /// Forgets everything and hears nothing more.
    void End();

private:
    template <class Call>
    void TellParts(const Call& call) const;

    void Forget();
    Routine Hear();
    void HearMembers();
    void HearTogether();
    void HearRank();
    void HearRequests();

    void AddMember(const std::string& id, const Data& record);
    void GoOnline(const std::string& id, const Data& since);
    void TakeUpds(const Data& now);
    void Publish();

    bool loaded = false;
    bool heard = false, inIt = false;  ///< who the members are, and whether the player is one
    int changes = 0, told = 0;
    Data upds;
    std::set<std::string, std::less<>> online;
    std::vector<ClanMember> requests;
    std::vector<Asker> askers;
    std::vector<Listener> listeners;
    std::pair<size_t, int> counted;  ///< members and score, as everybody may see them
};
