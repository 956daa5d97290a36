#pragma once
// Texts of the tracking module in the client's configuration; lists are joined by commas.

enum TrackingSetting { TRACKING_MODE = 10, VEHICLE_DEVICES = 11, HUMAN_DEVICES = 12, WATCHED_PLATES = 13 };
