#pragma once

#include "engine/async/Observable.h"
#include "engine/values/List.h"

namespace engine {

// A stream whose owner sends the values; other code gets it as an Observable<T>. It ends when this object is destroyed.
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

// A subject that sends all its earlier values to each new subscriber.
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

// A subject that always has a value, and sends it to each new subscriber.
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
            // The subscriber may cause a new value, which it must receive, too.
            for (int seen = -1; seen != Changes && !this->IsEnded();) {
                seen = Changes;
                const T value = Now;
                detail::Send(to, &value);
            }
        }
    };
};

// A subject with a single value or an error, which later subscribers get at once.
template <class T = Nothing>
class Result : public Subject<T> {
public:
    Result() : Subject<T>(std::make_shared<Memory>()) {}

    // Sends the value, and ends the stream.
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
