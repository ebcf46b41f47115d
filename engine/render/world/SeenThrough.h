// What can fade while it hides somebody.
#pragma once

class SeenThrough {
public:
    virtual ~SeenThrough() = default;
    virtual float opacity() const = 0;
    virtual void setOpacity(float opacity) = 0;
};
