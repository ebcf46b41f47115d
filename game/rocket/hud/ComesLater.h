// On buttons that newcomers have no use for: they see what they need for their first flight, and little else.
#pragma once
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"

class CanvasGroup;

class ComesLater : public Component {
    COMPONENT(ComesLater, Component)
protected:
    virtual bool IsUseful() const = 0;

private:
    void onFirstFrame() override { Show(IsUseful()); }
    void onFrame() override;
    void Show(float alpha) const;

    Ref<CanvasGroup> _group;
};

class ComesWithFlight : public ComesLater {
    COMPONENT(ComesWithFlight, ComesLater)
    bool IsUseful() const override { return Game::Data_ZTL::BestHight().value() > 0; }
};
class ComesWithPet : public ComesLater {
    COMPONENT(ComesWithPet, ComesLater)
    bool IsUseful() const override { return !Game::Data_ZTL_Pet::instance().GetAll().empty(); }
};
