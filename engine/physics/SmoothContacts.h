// How balls and capsules touch ground made of triangles. Bullet's own way trips them over the edges inside a flat
// surface and keeps contacts with ground that is gone. Boxes touch it his way, but are spared what they can't reach.
#pragma once
#include <btBulletDynamicsCommon.h>

#include "engine/physics/Sweep.h"

void useSmoothContacts(btCollisionDispatcher& dispatcher);
Capsule capsuleOf(const btCollisionShape& ballOrCapsule, const btTransform& pose); // as it stands in the world
