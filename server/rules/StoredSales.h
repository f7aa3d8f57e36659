// What an account remembers of special offers, payments and the season.
#pragma once

#include "server/rules/StoredTerm.h"

// Each package is offered anew in every period of its length; it was bought in that one.
RECORD(SoldPackage, (Int, id), (Int, period))
// `cardDay`: the last one on which the cards have paid.
RECORD(StoredSales, (LIST(SoldPackage), sold), (LIST(Int), eventPackages), (LIST(Int), paidOffers),
       (LIST(StoredTerm), monthCard), (LIST(StoredTerm), weekCard), (Int, cardDay))
// Up to `paidLevel` and `paidTicket` the levels have given their rewards, up to `settledLevel` the season's end its
// gold.
RECORD(StoredSeason, (Int, number), (Int, level), (Int, exp), (Byte, hasTicket), (Int, paidLevel), (Int, paidTicket),
       (Int, settledLevel))
