// Numbers that fly off whatever was hit. They come from a pool and go back to it by themselves.
#pragma once
#include "engine/ui/Sprite.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/effects/TextAnimation.h"
#include "game/core/pools/PoolPrototype.h"
#include "game/core/widgets/UITextBase.h"

class Image;

class ITextDamage {
public:
    virtual ~ITextDamage() = default;
    virtual void Show(int damage, vec3 position, bool isCrit) = 0;
};
class IFloatingText {
public:
    virtual ~IFloatingText() = default;
    virtual void Display(std::string_view text, vec3 position) = 0;
};

class TextDamage : public UI_TextBase_Floating, public ITextDamage {
    COMPONENT(TextDamage, UI_TextBase_Floating)
public:
    void Show(int damage, vec3 position, bool isCrit) override;
    float liveTime() const override { return _liveTime; }

protected:
    virtual bool unscaled() const { return false; }

private:
    void onDestroy() override { _sequence.kill(); }
    void disappear();

    Ref<Image> _imgCritical; // seen only beside critical hits
    Sprite _sprCritical;
    Color _normalColor{1, 0.4f, 0.4f}, _criticalColor{1, 0.84f, 0};
    float _liveTime = 3;
    Ref<PoolPrototypeConfig> _poolConfig;
    Ref<AudioConfig> _sfxGetHit;
    std::vector<Owned<TextAnimation>> _animations;
    Tween _sequence;
};

// Flies on while the game stands still.
class Text_Damage_Alt : public TextDamage {
    COMPONENT(Text_Damage_Alt, TextDamage)
    bool unscaled() const override { return true; }
};

class TextWorldFloating : public UI_TextBase_Floating, public IFloatingText {
    COMPONENT(TextWorldFloating, UI_TextBase_Floating)
public:
    void Display(std::string_view, vec3) override {}
};
