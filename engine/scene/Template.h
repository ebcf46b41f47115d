// A tree of objects written as a content file, of which copies are made.
//
//   // a stand is a sign, a chest and a button
//   extends: templates/stand                          builds on another template
//   ChestStand: { cooldown: 300, countdown: /Sign/Time }   capital: a component
//   tag: Shop                                         small: a setting of the object
//   /Sign/Title.Text.text: "Free chest"               / goes to a child, a dot into what stands before it
//   /Button: { extends: ui/button_green, Button.onClick: ChestStand.Open }
//   /Old: null                                        takes something of the base away
//
// Paths start from the object on which their file is laid. A second component of one class is called `Text#2`.
#pragma once
#include "engine/scene/SceneObject.h"

class Template : public Object {
public:
    // The one template of this address; none, after a logged error, when there is no such file.
    static Ref<Template> load(const std::string& address);
    static Ref<Template> fromText(const std::string& name, std::string_view text); // what code and tests put together
    static void forgetAll();

    const std::string& address() const { return name; }
    const SceneObject& prototype() const { return *root; }
    std::string label() const override { return name; }
    ~Template() override;

private:
    Template(std::string address) : name(std::move(address)) {}
    void build(const Value& file);
    std::string name;
    SceneObject* root = nullptr;
};
