#pragma once

#include "engine/async/Observable.h"
#include "engine/values/List.h"

namespace engine {

// A stream whose values its holder sends; others get it as an Observable<T>. It ends with this object.
//     Subject<int> m_OnBought;
//     Observable<int> OnBought() const { return m_OnBought; }
//     m_OnBought.Next(id);
template <class T = Nothing>
class Subject : public Observable<T> {
public:
    Subject() : Subject(std::make_shared<detail::SubjectCore>()) {}
    ~Subject() {
        if (this->m_Source) Complete();
    }
    Subject(Subject&&) = default;
    Subject& operator=(Subject&& other) {
        std::swap(this->m_Source, other.m_Source);
        return *this;
    }

    void Next(T value) { Core().Next(&value); }
    void Next() requires std::is_same_v<T, Nothing> { Next(Nothing()); }
    void Complete() { Core().End(nullptr); }
    void Fail(std::exception_ptr error) { Core().End(std::move(error)); }
    bool IsEnded() const { return Core().IsEnded(); }

protected:
    explicit Subject(std::shared_ptr<detail::SubjectCore> core) : Observable<T>(std::move(core)) {}
    detail::SubjectCore& Core() const { return static_cast<detail::SubjectCore&>(*this->m_Source); }
};

// Gives a late subscriber all values since its creation.
template <class T>
class Replay : public Subject<T> {
public:
    Replay() : Subject<T>(std::make_shared<Memory>()) {}

private:
    struct Memory : detail::SubjectCore {
        List<T> Values;
        void Keep(const void* value) override { Values.Add(*static_cast<const T*>(value)); }
        void Greet(detail::Handler& to) override {
            for (T value : Values) detail::Send(to, &value);
        }
    };
};

// Has a value at all times and gives it to each new subscriber.
template <class T>
class Latest : public Subject<T> {
public:
    explicit Latest(T value = T()) : Subject<T>(std::make_shared<Memory>(std::move(value))) {}

    const T& Value() const { return static_cast<Memory&>(this->Core()).Now; }

private:
    struct Memory : detail::SubjectCore {
        explicit Memory(T value) : Now(std::move(value)) {}

        T Now;
        int Changes = 0;

        void Keep(const void* value) override {
            Now = *static_cast<const T*>(value);
            ++Changes;
        }
        void Greet(detail::Handler& to) override {
            // The subscriber may cause a new value, which it must see too.
            for (int seen = -1; seen != Changes && !this->IsEnded();) {
                seen = Changes;
                const T value = Now;
                detail::Send(to, &value);
            }
        }
    };
};

// One value or a failure, once; who subscribes later gets it at once.
template <class T = Nothing>
class Result : public Subject<T> {
public:
    Result() : Subject<T>(std::make_shared<Memory>()) {}

    // Also the ending.
    void Next(T value) {
        Subject<T>::Next(std::move(value));
        this->Complete();
    }
    void Next() requires std::is_same_v<T, Nothing> { Next(Nothing()); }

private:
    struct Memory : detail::SubjectCore {
        Nullable<T> Value;
        void Keep(const void* value) override { Value = *static_cast<const T*>(value); }
        void Greet(detail::Handler& to) override {
            if (!Value.HasValue()) return;
            const T value = Value.Value();
            detail::Send(to, &value);
        }
    };
};

} // namespace engine
