using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>What the main screen costs.</summary>
internal static class TownBenchmarks
{
    private const int Heroes = 100;

    /// <summary>The bag is empty, so that no reason holds and every one is asked to its end.</summary>
    [Benchmark]
    private static void Town()
    {
        using var app = Application.Windowed();
        using var server = new TestServer();
        using var bot = server.NewPlayer();
        GroundFloor.Start();
        using var loading = GameModuleManager.Instance.LoadConfigs();
        while (loading.MoveNext())
        {
        }
        bot.Console("grow 60");
        foreach (var id in HeroManager.Instance.GetHeroConfig().Keys)
            bot.Send(NetProtocol.CONSOLE_OPERATION, new() { ["module"] = $"give {id} 1" });
        var data = bot.Reload().Remove("bagInfo").Remove("equipInfo");
        Report("reading the login data", Milliseconds(() => PlayerInfo.Instance.NetLoadInfo(data), 9), "ms");

        var town = UIComponent.Create<MainCtrl>("MainMenuPanel");
        app.Step(20);
        var owned = HeroManager.Instance.GetHeroInfoList().Count;
        var refresh = Milliseconds(() =>
        {
            HeroManager.Instance.UpdateHeroRed();
            town.RefreshRed();
            // The dearest reasons count even while their screens are shut.
            _ = HeroManager.Instance.HeroRed() | HeroManager.Instance.CanBaptizePyx() | PlayerManager.Instance.MainHeroHaveRed();
        });
        Report($"all red dots, {owned} heroes reckoned up to {Heroes}", refresh * Math.Max(1, (double)Heroes / owned), "ms", limit: 3);
        Report("a return to the town", Milliseconds(town.OnResume), "ms", limit: 3);
        Report("the town's draw calls", app.DrawCalls, "calls");
    }

    /// <summary>Clouds, birds, smoke and people move all the time, so no frame is like the last one.</summary>
    [Benchmark]
    private static void TownAtRest()
    {
        using var game = PlayedGame.InTown();
        game.App.Step(60, 1 / 60f);
        Report("a frame of the town, drawn", Milliseconds(() => game.App.Step(1, 1 / 60f), 300), "ms", limit: 16.6);
    }
}
