namespace Sixways.Game.Tests.Support;

/// <summary>Plays the modes in which camps fight: saves a line-up, and watches a battle to its end.</summary>
public sealed class CampDriver(TestGame game)
{
    private const float Tick = 0.2f;
    private const int MostTicks = 2000;

    /// <summary>The strongest heroes on the pits that the play opens.</summary>
    public CampDriver LineUp(int play)
    {
        var row = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(play)!;
        var pits = new int[15];
        var strongest = HeroManager.Instance.GetHeroInfoList().OrderByDescending(hero => hero.battleSword).Take(row.MaxHeroNum);
        foreach (var (pit, hero) in row.BattleLineupArray.Zip(strongest))
            pits[pit - 1] = hero.heroId;
        game.Ask(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = play, ["camp"] = false, ["formation"] = JsonValue.Array(pits), ["hideIndex"] = -1,
        });
        game.Settle();
        return this;
    }

    /// <summary>
    /// Presses what sends the camps out, and comes back to the mode's screen when the battle is over. Tells whether it was won.
    /// </summary>
    public bool Fight<TScreen>(string button) where TScreen : UIComponent
    {
        game.Player.Click(button);
        game.AwaitReplies();
        game.AwaitScene();
        Watch(() => UIManager.Find<TScreen>() is { } screen && !screen.IsMoveOut());
        game.CloseDownTo<TScreen>();
        return PvpBattleLogManager.Instance.IsWin;
    }

    /// <summary>Watches the battle to its end, and leaves its result.</summary>
    public void Watch() => Watch(() => !PvpScheduler.Instance.Alive());

    private void Watch(Func<bool> isBack)
    {
        for (var ticks = 0; !isBack(); ticks++)
        {
            Assert.True(ticks < MostTicks, "The battle does not end.");
            game.App.Step(1, Tick);
            if (UIManager.GetInstance().PeakUIComponent() is PvpBattleResultController result)
                result.GoBack();
        }
        game.AwaitScene();
        game.Settle();
    }
}
