// What an account remembers of special offers, payments and the season.
#pragma once

#include "server/rules/StoredTerm.h"

// A package, and the period in which it was bought. Each one is offered again in every period of its length.
RECORD(SoldPackage, (Int, id), (Int, period))
// `cardDay`: the last day on which the cards have paid.
RECORD(StoredSales, (LIST(SoldPackage), sold), (LIST(Int), eventPackages), (LIST(Int), paidOffers),
       (LIST(StoredTerm), monthCard), (LIST(StoredTerm), weekCard), (Int, cardDay))
// The levels up to `paidLevel` have given their rewards, those up to `paidTicket` the ticket's, and those up to
// `settledLevel` the gold for the season's end.
RECORD(StoredSeason, (Int, number), (Int, level), (Int, exp), (Byte, hasTicket), (Int, paidLevel), (Int, paidTicket),
       (Int, settledLevel))
