/*
 * Hands boxes, spheres, capsules and triangle meshes to the simulation as Bullet shapes, and to
 * moving capsules as triangles, some of them shrunk to a point or a line with a radius round it. A
 * collider has a proxy just while it is enabled; a change marks that proxy as outdated and tells
 * the simulation, and without one it tells nobody. makeShape works the object's scale into the
 * shape, whereas collect and encloses read the finished shape and its pose from the simulation.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"

DESCRIBE(Collider) {
    FIELDS(_center, _trigger)
    d.order(-900); // whoever casts in its first hooks finds the world solid
}
DESCRIBE(BoxCollider) {
    FIELDS(_size)
    d.order(-900);
}
DESCRIBE(SphereCollider) {
    FIELDS(_radius)
    d.order(-900);
}
DESCRIBE(CapsuleCollider) {
    FIELDS(_radius, _height)
    d.order(-900);
}
DESCRIBE(MeshCollider) {
    FIELDS(_model)
    d.order(-900);
}

// Defined here because unique_ptr can destroy a Proxy only where the whole type is known, and the
// header just declares it.
Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::onEnable() {
    proxy = std::make_unique<Proxy>();
    Simulation::get().add(*this);
}

void Collider::onDisable() {
    // The simulation lets go while the proxy still stands, since that holds the collider's place
    // in it.
    Simulation::get().remove(*this);
    proxy.reset();
}

void Collider::onMove() {
    if (proxy) Simulation::get().moved(*this);
}

void Collider::changed() {
    if (!proxy) return;
    proxy->outdated = true;
    Simulation::get().moved(*this);
}

Ref<RigidBody> Collider::body() const {
    Ref<RigidBody> above = object().getAbove<RigidBody>();
    return above && above->running() ? above : nullptr;
}

void Collider::setTrigger(bool trigger) {
    if (trigger == _trigger) return;
    _trigger = trigger;
    changed();
}

void Collider::setCenter(vec3 center) {
    _center = center;
    changed();
}

Bounds Collider::bounds() const {
    // Without a proxy there is no shape to measure, so the box shrinks to a single point.
    if (!proxy) return {worldCenter(), worldCenter()};
    Simulation::get().follow();
    return Simulation::bounds(*this);
}

float Collider::surfaceAbove(vec3 point, float radius, Ref<SceneObject> ignored) const {
    const Bounds room = bounds();
    // The sphere starts with its underside on the top of the bounds. With bounds from 0 to 2 and a
    // radius of 0.3 its middle starts at 2.3; a surface at 1 is hit after 1 metre, which gives 2.3
    // - 1 - 0.3 + 0.02 = 1.02.
    const float top = room.max.y + radius;
    const CastHit hit = Physics::castSphere({point.x, top, point.z}, radius, -axisUp, top - room.min.y,
                                            {1u << object().layer()}, ignored);
    return top - (hit ? hit.distance : 0) - radius + 0.02f;
}

// ---- box ----

void BoxCollider::setSize(vec3 size) {
    _size = size;
    changed();
}

std::shared_ptr<btCollisionShape> BoxCollider::makeShape(vec3 scale) const {
    // A mirrored scale would give negative half sizes, hence the abs: size 2 at scale -1.5 gives
    // 1.5. A flat box keeps half a thickness of 1 mm.
    return std::make_unique<btBoxShape>(toBullet(glm::max(glm::abs(_size * scale) * 0.5f, vec3(0.001f))));
}

bool BoxCollider::encloses(const Capsule& body) const {
    const btTransform pose = Simulation::pose(*this);
    // A capsule lies inside when both ends of its middle line keep more than a radius from every
    // side. With a half size of 1 and a radius of 0.35 they must stay within 0.65 of the middle. A
    // box narrower than the capsule makes room negative, and then the answer is false.
    const vec3 room = fromBullet(Simulation::shape<btBoxShape>(*this).getHalfExtentsWithMargin()) - body.radius;
    return std::ranges::all_of(std::array{body.a, body.b}, [&](vec3 end) {
        return glm::all(glm::lessThan(glm::abs(fromBullet(pose.invXform(toBullet(end)))), room));
    });
}

// What moving spheres and capsules meet stands where everything else finds it: at the simulation's pose.
void BoxCollider::collect(const Bounds& box, TriangleSet& out) const {
    const btTransform pose = Simulation::pose(*this);
    const btVector3 half = Simulation::shape<btBoxShape>(*this).getHalfExtentsWithMargin();
    // Bits 0, 1 and 2 of the number choose the positive side in x, y and z: corner 5 is at +x, -y,
    // +z.
    vec3 corner[8];
    for (int i = 0; i < 8; i++)
        corner[i] = fromBullet(pose * (half * btVector3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1)));
    // Corners go round so that cross(b - a, c - a) points outward for both triangles of a face, as
    // it does for meshes.
    static constexpr int faces[6][4] = {{0, 4, 6, 2}, {1, 3, 7, 5}, {0, 1, 5, 4},
                                        {2, 6, 7, 3}, {0, 2, 3, 1}, {4, 5, 7, 6}};
    constexpr float step = 0.6f; // metres: walkers feel for the ground below what they have asked for
    const Bounds near{box.min - step, box.max + step};
    for (const auto& f : faces) {
        Bounds face;
        for (int i : f) face.add(corner[i]);
        // Tests the upright box round a face that may be turned, so a face that only comes near
        // can pass, but none that reaches in is dropped.
        if (!face.overlaps(near)) continue;
        out.add({corner[f[0]], corner[f[1]], corner[f[2]]});
        out.add({corner[f[0]], corner[f[2]], corner[f[3]]});
    }
}

// ---- sphere ----

void SphereCollider::setRadius(float radius) {
    _radius = radius;
    changed();
}

// A sphere stays round, so the longest axis decides: scale (1, 3, 1) turns a radius of 0.5 into
// 1.5.
static float largest(vec3 scale) { return std::max(std::abs(scale.x), std::max(std::abs(scale.y), std::abs(scale.z))); }

std::shared_ptr<btCollisionShape> SphereCollider::makeShape(vec3 scale) const {
    return std::make_unique<btSphereShape>(std::max(_radius * largest(scale), 0.001f));
}

void SphereCollider::collect(const Bounds&, TriangleSet& out) const {
    const vec3 middle = fromBullet(Simulation::pose(*this).getOrigin());
    // Three equal corners are a point, and the radius round it makes the whole sphere.
    out.add({middle, middle, middle}, Simulation::shape<btSphereShape>(*this).getRadius());
}

// ---- capsule ----

void CapsuleCollider::setSize(float radius, float height) {
    _radius = radius;
    _height = height;
    changed();
}

std::shared_ptr<btCollisionShape> CapsuleCollider::makeShape(vec3 scale) const {
    const float radius = std::max(_radius * std::max(std::abs(scale.x), std::abs(scale.z)), 0.001f);
    // Bullet wants the distance between the centres of the round ends, so both radii come off the
    // full height. Radius 0.5 and height 2 at scale (1, 2, 1) leave 4 - 1 = 3. Where the ends need
    // more than the height, 0 remains and it is a sphere.
    return std::make_unique<btCapsuleShape>(radius, std::max(_height * std::abs(scale.y) - 2 * radius, 0.0f));
}

void CapsuleCollider::collect(const Bounds&, TriangleSet& out) const {
    const btTransform pose = Simulation::pose(*this);
    const auto& capsule = Simulation::shape<btCapsuleShape>(*this);
    const vec3 top = fromBullet(pose * btVector3(0, capsule.getHalfHeight(), 0));
    const vec3 bottom = fromBullet(pose * btVector3(0, -capsule.getHalfHeight(), 0));
    out.add({bottom, top, top}, capsule.getRadius());
}

// ---- mesh ----

MeshCollider::MeshCollider() = default;
MeshCollider::~MeshCollider() = default;
void (*MeshCollider::readModel)(const std::string&, std::vector<vec3>&, std::vector<uint32_t>&) = nullptr;

struct MeshCollider::Mesh {
    std::vector<vec3> corners;
    std::vector<uint32_t> indices;
    std::vector<std::pair<vec3, std::weak_ptr<btCollisionShape>>> shapes; // by scale
};

void MeshCollider::onEnable() {
    // A name can be there without its mesh. That is fetched before the collider joins the
    // simulation; a mesh already set is kept.
    if (!_model.empty() && !mesh) setModel(_model);
    Collider::onEnable();
}

void MeshCollider::setModel(const std::string& name) {
    // Weak, so that the map shares a mesh without keeping it: once the last collider lets go, the
    // next to ask reads the model anew.
    static std::map<std::string, std::weak_ptr<Mesh>> known;
    _model = name;
    std::weak_ptr<Mesh>& shared = known[name];
    mesh = shared.lock();
    if (mesh) return changed();
    std::vector<vec3> corners;
    std::vector<uint32_t> indices;
    if (readModel && !name.empty()) readModel(name, corners, indices);
    setTriangles(std::move(corners), std::move(indices));
    shared = mesh;
}

void MeshCollider::setTriangles(std::vector<vec3> corners, std::vector<uint32_t> indices) {
    std::erase_if(indices, [&](uint32_t i) { return i >= corners.size(); });
    indices.resize(indices.size() / 3 * 3);
    // A new mesh each time, because other colliders may share the old one and its shapes were
    // built from the old corners.
    mesh = std::make_shared<Mesh>(Mesh{std::move(corners), std::move(indices), {}});
    changed();
}

namespace {
// Keeps the corners that Bullet's tree of triangles reads.
class MeshShape : public btBvhTriangleMeshShape {
public:
    static std::unique_ptr<MeshShape> make(std::vector<vec3> corners, const std::vector<uint32_t>& indices) {
        auto triangles = std::make_unique<btTriangleMesh>(true, false);
        // addTriangle stores three corners for each triangle here, so there will be as many as
        // there are indices.
        triangles->preallocateVertices(int(indices.size()));
        for (size_t i = 0; i + 2 < indices.size(); i += 3)
            triangles->addTriangle(toBullet(corners[indices[i]]), toBullet(corners[indices[i + 1]]),
                                   toBullet(corners[indices[i + 2]]));
        return std::unique_ptr<MeshShape>(new MeshShape(std::move(triangles)));
    }

private:
    // The base keeps only a plain pointer and doesn't own the triangles, so this class must hold
    // them. The base is built first, while `mesh` still has them; the move afterwards leaves their
    // address as it was.
    explicit MeshShape(std::unique_ptr<btTriangleMesh> mesh)
        : btBvhTriangleMeshShape(mesh.get(), true), triangles(std::move(mesh)) {}
    std::unique_ptr<btTriangleMesh> triangles;
};
} // namespace

std::shared_ptr<btCollisionShape> MeshCollider::makeShape(vec3 scale) const {
    if (!mesh || mesh->indices.empty()) return std::make_shared<btEmptyShape>();
    std::erase_if(mesh->shapes, [](const auto& known) { return known.second.expired(); });
    // Nearly equal scales share one shape, and with it the tree that is costly to build. At (1, 1,
    // 1) they may lie about 0.00017 apart.
    for (const auto& [size, shape] : mesh->shapes)
        if (glm::distance(size, scale) < 1e-4f * glm::length(scale)) return shape.lock();
    std::vector<vec3> scaled = mesh->corners;
    for (vec3& corner : scaled) corner *= scale;
    std::vector<uint32_t> outward = mesh->indices;
    // Scale (-1, 1, 1) mirrors, so two corners of each triangle change places; (-1, -1, 1) is only
    // a half turn and keeps the order.
    if (scale.x * scale.y * scale.z < 0) // mirrored faces look inward
        for (size_t i = 0; i + 2 < outward.size(); i += 3) std::swap(outward[i], outward[i + 1]);
    std::shared_ptr<btCollisionShape> shape = MeshShape::make(std::move(scaled), outward);
    mesh->shapes.emplace_back(scale, shape);
    return shape;
}

void MeshCollider::collect(const Bounds& box, TriangleSet& out) const {
    Simulation::eachTriangle(*this, box, [&](const Triangle& triangle) { out.add(triangle); });
}
