// What the yard knows of a minigame. Each tells it by one static object; those that aren't part of a build aren't
// offered.
//
//   struct Digging : Minigame { ... };
//   const Digging digging(MinigameType::Cavrosk);
#pragma once
#include "engine/scene/AssetRef.h"
#include "game/hub/shared/MinigameType.h"

class Minigame {
public:
    explicit Minigame(MinigameType type); // of several of a type the latest counts, for as long as it lives
    // One that isn't in the table, and shares the wallet of this type.
    Minigame(std::string_view name, MinigameType type);
    Minigame(const Minigame&) = delete;
    virtual ~Minigame();
    // The minigame of this type; none when the game was built without it.
    static const Minigame* Get(MinigameType type);
    static const Minigame* Get(std::string_view name); // or that of its type
    static const Minigame* Last();                     // the one that the player chose last; none for newcomers
    // The one whose people are in the yard: the last one or, where that has none, another; none for newcomers.
    static const Minigame* Host();
    static std::vector<const Minigame*> Others(); // all but the host
    // The player chose it: he goes on there, or chooses a world first.
    void Enter() const;

    const std::string name;  // empty for those in the table
    const MinigameType type; // in the table and in saves; whose wallet it uses

    virtual void GoOn() const = 0;                      // in the world where the player was last
    virtual void ChooseWorld() const {}                 // opens the choice of its worlds in the yard
    virtual bool ChoosesFirst() const { return false; } // its booth opens the choice; others go on at once
    virtual bool LogsVisits() const { return false; }   // its scene does; those of others are logged by the yard
    virtual int Reached() const { return 1; }           // the furthest of its worlds that he has opened, from 1 on
    // Who comes along into the yard; nobody where a minigame has no figures of its own.
    virtual AssetRef Figure() const { return {}; }
    virtual std::vector<AssetRef> Pets() const { return {}; } // one of each kind, the rarest first
};
