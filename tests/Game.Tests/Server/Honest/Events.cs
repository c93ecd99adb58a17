using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Events
{
    private static readonly HonestCommand[] Commands =
    [
        new(LOAD_LONG_ACT) { Repeats = true },
        new(LOAD_FESTIVAL_ACT_LIST) { Repeats = true },
        new(OPERATIONAL_ACTIVITIES_INFO_LOAD) { Repeats = true },
    ];
}
