// A rounded body with a rim, a lip, a gloss and shadows: what buttons, panels, pills and cards are made of.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ThemeNames.h"

class Shape : public Graphic {
    COMPONENT(Shape, Graphic)
public:
    const std::string& candyName() const { return _candy.name; }
    void setCandy(const std::string& name);
    void setColors(const Color& top, const Color& bottom) { change(_top, top), change(_bottom, bottom); }
    // For buttons: sunk into its lip (0 to 1), and in the colours of what can't be pressed.
    void setPressed(float pressed) { change(_pressed, pressed); }
    void setDisabled(bool disabled);
    float fillAmount() const { return _amount; }
    void setFillAmount(float amount) { change(_amount, clamp01(amount)); }

    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override;
    void carry(Spot& spot) const override;

private:
    const Candy* candy() const;

    CandyName _candy;         // fills in the colours that are not given
    CandyName _disabledCandy; // instead of it while its button is disabled
    bool _deep = false;       // its darker half: from base to lip
    std::optional<Color> _top, _bottom;
    float _gradientEnd = 1; // the part of the face after which `bottom` holds
    vec4 _corners{0};       // from the top left, clockwise
    float _rim = 0;         // inside the edge
    Color _rimColor;
    float _lip = 0;
    vec2 _gloss{0};  // opacity of the white at its top and at its foot
    vec2 _shadow{0}; // how low, how blurred
    Color _shadowColor;
    float _step = 0;                 // a hard shadow this much lower
    std::optional<Color> _stepColor; // the candy's lip when not given
    bool _glow = false;              // only a light that fades towards the edge
    Fill _fill = Fill::Whole;
    float _amount = 1; // of it that is shown
    float _turn = 0;   // where a pie begins, in full turns clockwise from the top

    float _pressed = 0;
    bool disabled = false;
    mutable std::optional<const Candy*> known; // what candy() has found
};
