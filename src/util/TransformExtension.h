// Sets or adds to one part of a transform: SetLocalPositionX(object, 3), AddEulerAnglesZ(object, 90).
// Each takes an object or a component of it.
#pragma once

#include "engine/Component.h"

// Static setters and adders that two macros write out for position, scale and angles.
// TRANSFORM_PROPERTY makes the forms for a whole vector and calls TRANSFORM_AXIS once for each of
// X, Y and Z. Nothing is stored here: values are read from the SceneObject and written back to it,
// and the forms for a Component pass on to its object.
class TransformExtension {
public:
// Changes one axis by copying the vector, altering one member and writing the whole vector back.
// Adding reads the same property that it writes, while setting takes the other two members from
// kept. From a local position of (1, 2, 3), SetLocalPositionX with 5 writes (5, 2, 3) and
// AddLocalPositionX with 5 writes (6, 2, 3). Notes can't stand behind two slashes inside the
// macro, since the joined lines would vanish with them.
#define TRANSFORM_AXIS(Name, property, kept, axis, letter)                                                             \
    static void Set##Name##letter(SceneObject& object, float value) {                                                  \
        Vec3 vector = object.kept();                                                                                   \
        vector.axis = value;                                                                                           \
        object.property(vector);                                                                                       \
    }                                                                                                                  \
    static void Add##Name##letter(SceneObject& object, float value) {                                                  \
        Vec3 vector = object.property();                                                                               \
        vector.axis += value;                                                                                          \
        object.property(vector);                                                                                       \
    }                                                                                                                  \
    static void Set##Name##letter(Component& part, float value) { Set##Name##letter(part.object(), value); }           \
    static void Add##Name##letter(Component& part, float value) { Add##Name##letter(part.object(), value); }
// The parameter kept is only handed on to the axis forms; whole vectors need no old value to be
// set. Adding three numbers goes through the form for a Vec3, so the sum is made in one place. A
// Component has no form for three separate numbers, only the one for a Vec3.
#define TRANSFORM_PROPERTY(Name, property, kept)                                                                       \
    static void Set##Name(SceneObject& object, float x, float y, float z) { object.property({x, y, z}); }              \
    static void Set##Name(SceneObject& object, Vec3 value) { object.property(value); }                                 \
    static void Add##Name(SceneObject& object, float x, float y, float z) { Add##Name(object, {x, y, z}); }            \
    static void Add##Name(SceneObject& object, Vec3 value) { object.property(object.property() + value); }             \
    static void Set##Name(Component& part, Vec3 value) { part.object().property(value); }                              \
    static void Add##Name(Component& part, Vec3 value) { Add##Name(part.object(), value); }                            \
    TRANSFORM_AXIS(Name, property, kept, x, X)                                                                         \
    TRANSFORM_AXIS(Name, property, kept, y, Y)                                                                         \
    TRANSFORM_AXIS(Name, property, kept, z, Z)

    // Here and in the next two, property and kept are the same, so setting one axis leaves the
    // other two as they were.
    TRANSFORM_PROPERTY(Position, position, position)
    TRANSFORM_PROPERTY(LocalPosition, localPosition, localPosition)
    TRANSFORM_PROPERTY(LocalScale, localScale, localScale)
    // Setting one world angle takes the two others from the local ones.
    TRANSFORM_PROPERTY(EulerAngles, eulerAngles, localEulerAngles)
    TRANSFORM_PROPERTY(LocalEulerAngles, localEulerAngles, localEulerAngles)
#undef TRANSFORM_PROPERTY
#undef TRANSFORM_AXIS

    [[maybe_unused]] static void SetLocalPosition(SceneObject& object, float x, float y) { object.localPosition({x, y, 0}); }
    // The forms with two values set z to 0 instead of keeping it: an object at (1, 2, 5) that is
    // given (3, 4) ends at (3, 4, 0).
    [[maybe_unused]] static void SetLocalPosition(SceneObject& object, Vec2 value) { object.localPosition({value, 0}); }
    // One number for all three axes: 2 writes (2, 2, 2), whatever the proportions were before.
    static void SetLocalScale(SceneObject& object, float all) { object.localScale(Vec3(all)); }
};

namespace Velm {
using TransformCustom = TransformExtension;
}

namespace Velmora::Basic {
// The names speak of positions, the values are local ones.
class Transform {
public:
    [[maybe_unused]] static void SetPosition(SceneObject& object, float x, float y, float z) { object.localPosition({x, y, z}); }
    [[maybe_unused]] static void SetPositionX(SceneObject& object, float value) { TransformExtension::SetLocalPositionX(object, value); }
    [[maybe_unused]] static void SetPositionY(SceneObject& object, float value) { TransformExtension::SetLocalPositionY(object, value); }
    [[maybe_unused]] static void SetPositionZ(SceneObject& object, float value) { TransformExtension::SetLocalPositionZ(object, value); }
    // This is the origin of the parent, which is the world's origin only for an object whose
    // parents don't shift it.
    [[maybe_unused]] static void SetPositionZero(SceneObject& object) { object.localPosition(Vec3(0)); }
    [[maybe_unused]] static void SetScaleX(SceneObject& object, float value) { TransformExtension::SetLocalScaleX(object, value); }
    [[maybe_unused]] static void SetScaleY(SceneObject& object, float value) { TransformExtension::SetLocalScaleY(object, value); }
    [[maybe_unused]] static void SetScaleZ(SceneObject& object, float value) { TransformExtension::SetLocalScaleZ(object, value); }
    // The former scale isn't kept, so a caller that wants to show the object again must remember
    // it.
    [[maybe_unused]] static void ScaleZero(SceneObject& object) { object.localScale(Vec3(0)); }
};
}
