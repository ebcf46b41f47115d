/*
 * Collects the standing colliders in a box as loose triangles. Each collider that has no body,
 * doesn't move by itself and meets the given layer becomes one form: a convex shape goes in whole
 * through its hull, the others give just the triangles that the box asks for. A form without
 * triangles is dropped.
 */
#include "engine/physics/SolidForms.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>

#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"

static void addHull(const btConvexShape& shape, const btTransform& pose, SolidForm& out) {
    btShapeHull hull(&shape);
    if (!hull.buildHull(shape.getMargin())) return;
    const vec3 middle = fromBullet(pose.getOrigin());
    for (int i = 0; i + 2 < hull.numIndices(); i += 3) {
        vec3 corner[3];
        for (int j = 0; j < 3; j++)
            corner[j] = fromBullet(pose * hull.getVertexPointer()[hull.getIndexPointer()[i + j]]);
        const vec3 outward = glm::cross(corner[1] - corner[0], corner[2] - corner[0]);
        // The hull's winding isn't relied on: a normal that points towards the pose's origin gets
        // two corners swapped. This needs the origin to lie inside the shape.
        if (glm::dot(outward, corner[0] - middle) < 0) std::swap(corner[1], corner[2]);
        out.corners.insert(out.corners.end(), corner, corner + 3);
    }
    out.filled = true;
}

std::vector<SolidForm> solidForms(const Bounds& box, int layer) {
    std::vector<SolidForm> forms;
    Simulation::get().near(box, false, [&](Collider& collider) {
        if (collider.movesByItself() || collider.body()) return;
        if (!Physics::layersMeet(layer, collider.object().layer())) return;
        const auto& shape = Simulation::shape(collider);
        SolidForm form;
        if (shape.isConvex())
            addHull(static_cast<const btConvexShape&>(shape), Simulation::pose(collider), form);
        else
            Simulation::eachTriangle(collider, box, [&](const Triangle& triangle) {
                form.corners.insert(form.corners.end(), {triangle.a, triangle.b, triangle.c});
            });
        if (!form.corners.empty()) forms.push_back(std::move(form));
    });
    return forms;
}
