"""The drawing library and the build that turns tools/art/works into the game's resources."""
