#pragma once

// Sets a bool to true, and back to false at the end of its scope, even after an exception.
class RaisedFlag {
public:
    explicit RaisedFlag(bool& flag) : m_Flag(flag) { flag = true; }
    ~RaisedFlag() { m_Flag = false; }
    RaisedFlag(const RaisedFlag&) = delete;

private:
    bool& m_Flag;
};
