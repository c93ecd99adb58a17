using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Social
{
    private static readonly HonestCommand[] Commands =
    [
        new(ON_GET_OTHER_MARQUEE_MSG) { Repeats = true },
    ];
}
