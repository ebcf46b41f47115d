// How balls and capsules touch ground made of triangles. Bullet's own way trips them over the edges inside a flat
// surface and keeps contacts with ground that is gone.
#pragma once
#include <btBulletDynamicsCommon.h>

void useSmoothContacts(btCollisionDispatcher& dispatcher);
