#pragma once

// It is true while something goes on, and false again however that ends.
class RaisedFlag {
public:
    explicit RaisedFlag(bool& flag) : m_Flag(flag) { flag = true; }
    ~RaisedFlag() { m_Flag = false; }
    RaisedFlag(const RaisedFlag&) = delete;

private:
    bool& m_Flag;
};
