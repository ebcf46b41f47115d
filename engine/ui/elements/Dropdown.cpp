/*
 * Lets one word be chosen from a list that is built from a template whenever it opens. The
 * button's click runs toggle(), an entry's click closes the list and goes through setValue(), and
 * onFrame() closes it when the selection has moved elsewhere.
 */
#include "engine/ui/elements/Dropdown.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(Dropdown) {
    NEEDED(_label, _list, _entry)
    FIELDS(_options, _value, _onChange)
    OPERATIONS(value)
}

void Dropdown::onFirstFrame() {
    get<Button>()->_onClick.add(this, &Dropdown::toggle);
    if (!_options.empty()) _label->setText(_options[_value]);
}

void Dropdown::setOptions(std::vector<std::string> options) {
    _options = std::move(options);
    // Choosing the first word here doesn't run _onChange; only setValue() does.
    _value = 0;
    _label->setText(_options.empty() ? "" : _options[0]);
}

void Dropdown::setValue(int value) {
    // A number outside the options, or the one already chosen, changes nothing and tells nobody.
    if (value < 0 || value >= int(_options.size()) || value == _value) return;
    _value = value;
    _label->setText(_options[value]);
    _onChange();
}

void Dropdown::toggle() {
    _list->setActive(!_list->active());
    if (!_list->active()) return;
    // Old entries go at each opening, so the list follows options that were set in between.
    for (const Ref<SceneObject>& old : _list->children()) World::destroy(old);
    for (int i = 0; i < int(_options.size()); i++) {
        Ref<SceneObject> entry = World::instantiate(_entry, _list);
        entry->getBelow<Text>()->setText(_options[i]);
        entry->get<Button>()->_onClick.add(this, [this, i] {
            // Closed before the value is set, so listeners of _onChange find the list shut.
            _list->setActive(false);
            setValue(i);
        });
    }
}

void Dropdown::onFrame() {
    Ref<SceneObject> pressed = Pointers::selected();
    // A press on something below the dropdown leaves the list open, so that the click on it can
    // still arrive.
    if (_list->active() && !(pressed && pressed->isBelow(object()))) _list->setActive(false);
}
