// The screens of the five sales packages.
#pragma once

#include "app/layer/main/sales/SalesPackagesBaseLayer.h"

// Opens the package's screen; a package of a newer kind has none.
void openSalesPackage(const std::shared_ptr<SalesPackages>& package);

class SalesPackagesLayerA : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerA(std::shared_ptr<SalesPackages> package);

private:
    // Adds a turning light, the picture before it, and the item's name.
    void addPrize(int itemId, float x, std::shared_ptr<Node> picture, float lightScale);
};

class SalesPackagesLayerB : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerB(std::shared_ptr<SalesPackages> package);
};

class SalesPackagesLayerC : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerC(std::shared_ptr<SalesPackages> package);

private:
    void addHalo(Vec2 at, float frameTime);
};

class SalesPackagesLayerD : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerD(std::shared_ptr<SalesPackages> package);
};

class SalesPackagesLayerE : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerE(std::shared_ptr<SalesPackages> package);
};
