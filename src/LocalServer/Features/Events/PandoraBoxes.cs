namespace Sixways.LocalServer;

/// <summary>Boxes made of fragments. One at a time opens by itself; who can't wait pays for every ten minutes.</summary>
public static class PandoraBoxes
{
    private const int Plain = 0, Gilded = 1;

    /// <summary>When the box that lies open is ready; 0 without one.</summary>
    private static readonly Section ReadyAt = new("pandoraTime", "0");
    private static readonly Section Opening = new("pandoraId", "0");

    [Command(NetProtocol.ON_PANDORA_FRAGMENT_MIX)]
    private static void Combine(Player player, Arguments args)
    {
        var (kind, count) = (args.Int("type", Plain, Gilded), args.Count("count", 99));
        player.RequireOpen(WndType.Pandora);
        player.Spend(kind == Plain ? player.Settings.pandoraBoxComposeCost : player.Settings.pandoraSeniorCost, count);
        player.Give(PandoraBox.Kinds[kind], count, shown: true);
    }

    [Command(NetProtocol.ON_PANDORA_FRAGMENT_OPEN)]
    private static void Open(Player player, Arguments args)
    {
        var box = player.Tables.Load<GameConfigItem>().Root
            .FirstOrDefault(row => PandoraBox.Kinds.Contains(row.Id) && row.Id == args.Int("boxId"));
        Refusal.If(box == null || player[ReadyAt].GetLong() > 0, Refused.BadArguments);
        player.RequireOpen(WndType.Pandora);
        player.Spend(box.Id, 1);
        (player[ReadyAt], player[Opening]) = (player.Now + box.SpecialParam, box.Id);
    }

    [Command(NetProtocol.ON_PANDORA_FRAGMENT_SPEED_UP)]
    private static void Hurry(Player player, Arguments args)
    {
        var (ready, step) = (player[ReadyAt].GetLong(), player.Settings.pandoraBoxFastTimeInfo);
        Refusal.If(ready == 0, Refused.BadArguments);
        // The client's clock may be a second behind. Nobody pays for a step that is no longer needed.
        var count = Math.Min(args.Count("count"), PandoraBox.Steps(player.Settings, ready - player.Now));
        player.Spend(KnapsackType.Diamond, (long)count * step[1]);
        player[ReadyAt] = Math.Max(player.Now, ready - (long)count * step[0]);
    }

    [Command(NetProtocol.ON_PANDORA_FRAGMENT_GET_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        Refusal.If(player[ReadyAt].GetLong() is 0, Refused.BadArguments);
        Refusal.If(player.Now < player[ReadyAt].GetLong(), Refused.BoxNotReady);
        var drop = player.Tables.Load<GameConfigDrop>().Root.First(row => row.Id == player[Opening].GetInt());
        player.Give(player.Random.DrawEach(drop.DropInfo), shown: true);
        (player[ReadyAt], player[Opening]) = (0, 0);
    }
}
