"""The drawings of heroes, monsters and guns, which skeletons, portraits and scenes share."""
