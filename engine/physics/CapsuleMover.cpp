#include "engine/physics/CapsuleMover.h"

DESCRIBE(CapsuleMover) { d.order(-890); } // after the ground that it may lie in
