/*
 * Lists the three shared materials that FactoryConfig hands out.
 */
#include "game/hub/shared/FactoryConfig.h"

DESCRIBE(FactoryConfig) { FIELDS(_matGrayScale, _matSkyboxFallback, _matSkyboxBlend) }
