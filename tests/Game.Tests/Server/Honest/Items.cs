/*
 * Lists commands for the knapsack and for equipment, where setup text gives the items that the
 * arguments then name.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Items
{
    private const string Joss = "'heroId':70018", Hat = "give 20131 1";

    /// <summary>
    /// 'e1' names the piece of equipment given by the entry's own setup, be it Hat or 20831, so
    /// that piece is given before any material. Taking off and the one-key strengthening work on
    /// worn equipment and therefore follow ON_DRESS_EQUIP.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_KNAPSACK_GET, "'type':60001,'num':2", "give 60001 3"),
        new(ON_KNAPSACK_BOX, "'type':62001,'num':1,'rewardId':7018", "give 62001 1"),
        new(ON_EQUIP_COMPOUND, "'debrisId':25311,'num':1", "give 25311 20"),
        new(ON_DRESS_EQUIP, $"{Joss},'equipId':'e1'", Hat) { Repeats = true },
        new(ON_EQUIP_ONE_WEAR, $"{Joss},'equipIds':['e1']", Hat) { Repeats = true },
        new(ON_UNDRESS_EQUIP, $"{Joss},'equipId':'e1'", Hat) { After = [ON_DRESS_EQUIP] },
        new(ON_EQUIP_ONE_TAKEOFF, Joss, Hat) { After = [ON_DRESS_EQUIP], Repeats = true },
        new(ON_EQUIP_STRENGTH, "'id':'e1','count':30", Hat),
        new(ON_EQUIP_ONE_SMITHYSTRENG, $"{Joss},'equipInfo':[{{'id':'e1','count':30}}]", Hat) { After = [ON_DRESS_EQUIP] },
        new(ON_UPGRADE_EQUIP, "'equipId':'e1','costInfo':[{'type':14001,'num':1}]", "give 20831 1;give 14001 1"),
        new(ON_DECOMPOSE_EQUIP, "'ids':['e1']", Hat),
        new(ON_EQUIP_DEVOUR, "'equipId':'e1','costItems':[25831]", "give 20831 1;give 25831 1"),
    ];
}
