// Carries the precompiled header of all targets.
