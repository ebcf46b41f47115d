// The pets that go along with the player, by id: a part of the minigame's save block. It has no voice; whoever changes
// it tells the others with the minigame's own events:
//
//   if (PetSeat seat = _equipPets.take(uuid, places, factorOf)) {
//       if (seat.wasTaken) StaticBus<EventPetUnequipped>::Post({seat.index});
//       StaticBus<EventPetEquipped>::Post({uuid, seat.index});
//   }
#pragma once
#include <algorithm>

#include "engine/describe/Kinds.h"

struct PetSeat {
    int index = -1;
    bool wasTaken = false; // somebody had to leave it
    explicit operator bool() const { return index >= 0; }
};

template<class Id> class PetTeam {
public:
    // What the file lacks. A longer list keeps its length.
    void ensure(int places) {
        while (int(seats.size()) < places) seats.emplace_back(Id());
    }
    int count() const { return int(seats.size()) - int(std::ranges::count_if(seats, isFree)); }
    CValue<Id>* at(int index) { return index >= 0 && index < int(seats.size()) ? &seats[size_t(index)] : nullptr; }
    const CValue<Id>* at(int index) const { return const_cast<PetTeam*>(this)->at(index); }
    int find(const Id& pet) const {
        return pet == Id() ? -1 : indexOf([&](auto& seat) { return seat.value() == pet; });
    }

    bool isFull(int places) const {
        const int free = indexOf(isFree);
        return free < 0 || free >= places;
    }
    // The first free place; none for nobody, or for who has one already.
    PetSeat takeFree(const Id& pet, int places) {
        if (pet == Id() || find(pet) >= 0 || isFull(places)) return {};
        return put(pet, indexOf(isFree));
    }
    // The first free place, or else that of the weakest; of equals the first has to go.
    template<class Factor> PetSeat take(const Id& pet, int places, Factor factorOf) {
        if (PetSeat seat = takeFree(pet, places)) return seat;
        if (pet == Id() || find(pet) >= 0 || places < 1) return {};
        const auto end = seats.begin() + std::min(places, int(seats.size()));
        auto weakest =
            std::ranges::min_element(seats.begin(), end, {}, [&](auto& seat) { return factorOf(seat.value()); });
        return weakest == end ? PetSeat() : put(pet, int(weakest - seats.begin()));
    }
    // The place that is free now; -1 when it had none.
    int leave(const Id& pet) {
        const int index = find(pet);
        if (index >= 0) put(Id(), index);
        return index;
    }

private:
    friend struct Kind<PetTeam>;
    static bool isFree(const CValue<Id>& seat) { return seat.value() == Id(); }
    template<class Fits> int indexOf(Fits fits) const {
        auto found = std::ranges::find_if(seats, fits);
        return found == seats.end() ? -1 : int(found - seats.begin());
    }
    PetSeat put(const Id& pet, int index) {
        CValue<Id>& seat = seats[size_t(index)];
        const bool wasTaken = !isFree(seat);
        seat.setValue(pet);
        return {index, wasTaken};
    }

    std::deque<CValue<Id>> seats;
};

// Files hold the bare list.
template<class Id> struct Kind<PetTeam<Id>> {
    using Seats = Kind<std::deque<CValue<Id>>>;
    static bool read(PetTeam<Id>& f, const Value& v, Reading& r) { return Seats::read(f.seats, v, r); }
    static Value write(const PetTeam<Id>& f) { return Seats::write(f.seats); }
    static void copy(PetTeam<Id>& to, const PetTeam<Id>& from) { Seats::copy(to.seats, from.seats); }
};
