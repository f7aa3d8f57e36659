// The screens of the five sales packages.
#pragma once

#include "app/layer/main/sales/SalesPackagesBaseLayer.h"

// Opens the one that belongs to the package; a package of a later kind has none.
void openSalesPackage(const std::shared_ptr<SalesPackages>& package);

class SalesPackagesLayerA : public SalesPackagesBaseLayer {
public:
    explicit SalesPackagesLayerA(std::shared_ptr<SalesPackages> package);

private:
    // A light that turns, the thing before it, and its name.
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
