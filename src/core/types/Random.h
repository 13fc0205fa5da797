#pragma once

#include "core/types/Disposable.h"
#include "core/types/HSV.h"
#include "engine/values/Quaternion.h"

namespace Types {

// A random number generator. The same seed always gives the same numbers; without one, the seed is random.
//     Types::Random().RangeUntil(0, 2147483647, [](int id) { return !IsUsed(id); })
class Random : public Disposable {
public:
    static constexpr float FLOAT_DIGIT = 100000; // steps between two whole numbers in a random float

    Random();
    explicit Random(int seed) { InitState(seed); }
    void InitState(int seed);

    int GetNext();
    // Returns a number from 0 to 1.00001.
    float value();
    // These return a number from min to max, both included.
    int Range(int min, int max);
    float Range(float min, float max);
    // Draws numbers until can_break_loop accepts one, or at most max_loop times; 0 for no limit.
    int RangeUntil(int min, int max, const std::function<bool(int)>& can_break_loop, uint32_t max_loop = 0);

    // Returns true with this probability.
    bool Lottery(float v) { return value() <= std::clamp(v, 0.0f, 1.0f); }
    bool Choice() { return GetNext() % 2 == 0; }
    template <class T>
    const T& PickUp(const List<T>& args) {
        return args[Range(0, args.Count() - 1)];
    }
    template <class T>
    List<T> Shuffle(const List<T>& param) {
        if (param.IsAbsent()) return param;
        List<T> shuffled = List<T>::Empty();
        for (const T& item : param) shuffled.Insert(Range(0, shuffled.Count()), item);
        return shuffled;
    }
    // Returns random digits and letters.
    Text GetRandomString(int length);

    // Each part is from -1 to 1. In spite of the names, the vectors fill a square and a cube.
    Vector2 insideUnitCircle();
    Vector3 insideUnitSphere();
    Vector3 onUnitSphere();
    Quaternion rotation();
    Quaternion rotationUniform();

    // Draws hue, saturation, value and alpha from the given ranges.
    Color ColorHSV(float hueMin = 0, float hueMax = 1, float saturationMin = 0, float saturationMax = 1,
                   float valueMin = 0, float valueMax = 1, float alphaMin = 0, float alphaMax = 1);
    Color ColorHSV(const HSV& min, const HSV& max) {
        return ColorHSV(min.h(), max.h(), min.s(), max.s(), min.v(), max.v(), min.a(), max.a());
    }

private:
    uint32_t Step();
    float Signed();

    int32_t x = 0;
    int32_t y = 0;
    int32_t z = 0;
    int32_t w = 0;
};

} // namespace Types
