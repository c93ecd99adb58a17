using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Social
{
    private const string Letter = "letter rain";

    private static readonly HonestCommand[] Commands =
    [
        new(ON_GET_OTHER_MARQUEE_MSG) { Repeats = true },

        new(ON_LOAD_MAIL, "'lastTime':0", Letter) { Repeats = true, Free = ["lastTime"] },
        new(ON_READ_MAIL, "'msgId':'m1'", Letter) { Repeats = true },
        new(ON_GET_MAIL, "'msgId':'m1'", Letter),
        new(ON_GET_ALL_MAIL, "'lastTime':0", Letter) { Free = ["lastTime"] },
        new(ON_DEL_MAIL, "'msgId':'m1'", Letter) { After = [ON_GET_MAIL] },
        new(ON_DEL_ALL_MAIL, "'lastTime':0", Letter) { After = [ON_GET_MAIL], Free = ["lastTime"] },
    ];
}
