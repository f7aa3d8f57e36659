// The parameters of a bullet comment, which arrive joined by "#". Reading one that is missing, or words where a number
// belongs, answers an empty value and marks the comment as broken.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class BarragePieces {
public:
    explicit BarragePieces(std::string_view text);

    // Empty ones don't count.
    size_t size() const { return _pieces.size(); }
    // All these count from 1.
    const std::string& Word(size_t number);
    // What a player wrote or is called, ready to stand in markup.
    std::string Name(size_t number);
    int64_t Number(size_t number);
    // What a player typed: all that follows name and sex, with every "#" in it.
    std::string Typed();
    // The whole text, as it came but ready to stand in markup.
    std::string All() const;

    void Break() { _isBroken = true; }
    bool IsBroken() const { return _isBroken; }

private:
    std::string _text;
    std::vector<std::string> _pieces;
    bool _isBroken = false;
};
