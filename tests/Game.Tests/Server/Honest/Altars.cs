/*
 * Lists sample commands for breaking up and exchanging hero fragments, for drawing at the altars
 * and for comments on heroes.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Altars
{
    /// <summary>
    /// Gifts cover what an entry uses: three of item 7001 are given and three handed in, and ten of
    /// 10012 go with a draw of ten.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(HERO_FRAGMENT_DECOMPOSE, "'exchangeInfo':[{'type':7001,'num':3}]", "give 7001 3"),
        new(HERO_FRAGMENT_DECOMPOSE_EXCHANGE, "'type':7018,'num':1", "give 10009 9000") { Repeats = true },
        new(ON_CALL_ALTAR, "'drawType':2,'isFree':0,'count':10,'useItem':1", "give 10012 10"),
        new(ON_MAKE_ALTAR, "'drawType':3,'isFree':1,'count':1,'useItem':0") { Repeats = true },
        new(ON_ARITFACT_ALTAR, "'drawType':6,'isFree':0,'count':1,'useItem':0") { Repeats = true },

        new(ON_LOAD_HERO_COMMET_INFO, "'heroId':70002") { Repeats = true, Free = ["heroId"] },
        new(ON_ADD_HERO_COMMET_INFO, "'heroId':70002,'content':'R29vZCBtb3JuaW5n'") { Repeats = true, Free = ["heroId", "content"] },
        new(ON_HERO_CLICK_LIKE, "'heroId':70002,'id':'c2'") { Repeats = true },
    ];
}
