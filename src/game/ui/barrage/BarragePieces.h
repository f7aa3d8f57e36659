// The parameters of a bullet comment, which arrive joined by "#". Reading a missing parameter, or words where a number
// belongs, gives an empty value and marks the comment as broken.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class BarragePieces {
public:
    explicit BarragePieces(std::string_view text);

    // Empty ones don't count.
    size_t size() const { return _pieces.size(); }
    // `number` counts from 1.
    const std::string& Word(size_t number);
    // A player's name or words, escaped for markup.
    std::string Name(size_t number);
    int64_t Number(size_t number);
    // The text that a player typed: everything after name and sex, including every "#".
    std::string Typed();
    // The whole text as it came, escaped for markup.
    std::string All() const;

    void Break() { _isBroken = true; }
    bool IsBroken() const { return _isBroken; }

private:
    std::string _text;
    std::vector<std::string> _pieces;
    bool _isBroken = false;
};
