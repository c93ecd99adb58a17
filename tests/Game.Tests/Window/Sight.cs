using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Window;

internal enum Place { Between, Gate, Town, Page, LineUp, Fight }

/// <summary>Something that can be pressed, and where.</summary>
/// <param name="IsGrey">A press on it may do nothing.</param>
internal sealed record Touch(string Path, string Kind, Vector2 Point, bool IsGrey)
{
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
}

/// <summary>What somebody who looks at the screen can do there. It is made on the game's thread, and holds nothing of the game.</summary>
/// <param name="Hero">
/// In a line-up, a hero and a milestone that is free for him; in a fight, twice the place of one whose skill is ready.
/// </param>
internal sealed record Sight(Place Place, IReadOnlyList<Touch> Touches, (Vector2 From, Vector2 To)? Hero)
{
    /// <summary>What leads into the game from the login.</summary>
    private static readonly string[] WaysIn = ["confirmBtn", "closeBtn", "quickLoginBtn", "startBtn"];

    private static bool IsBetween =>
        SVSceneManager.GetInstance().IsLoadingScene() || Scenes.Find<LoadingSync>() != null || SplashController.IsCovering;

    /// <summary>Whoever says yes there has played enough.</summary>
    private static bool IsAskedToLeave => Walk.Top is ConfirmDlg dialog
        && dialog.Object.All<Label>().Any(label => label.ActiveAndEnabled && label.Shown == LanguageTool.GetText("is_quit_game"));

    public static Sight Now()
    {
        var place = IsBetween ? Place.Between
            : LoginManager.GetInstance() != null ? Place.Gate
            : BattleManager.Instance.GameStart() ? Place.Fight
            : Walk.Top is FightWnd { canUpHero: true } ? Place.LineUp
            : Walk.IsInTown ? Place.Town : Place.Page;
        var touches = Walk.Ways().ConvertAll(way => new Touch(way.Path, way.Kind, way.Point, way.Target.Get<Button>() is { Grey: true }));
        if (place == Place.Gate && touches.FindAll(touch => WaysIn.Contains(touch.Name)) is { Count: > 0 } waysIn)
            touches = waysIn;
        if (IsAskedToLeave)
            touches.RemoveAll(touch => touch.Name == "confirmBtn");
        return new(place, touches, place switch
        {
            Place.LineUp => FreeHero(),
            Place.Fight => Caster(),
            _ => null,
        });
    }

    private static (Vector2, Vector2)? FreeHero()
    {
        var icon = Interface.Find($"{BattleDriver.Hud}/heroes")?.Get<UIEndlessList>()?.Rows.Select(row => row.Get<FightHeroIcon>()!)
            .FirstOrDefault(icon => !BattleManager.Instance.plan.BarredHeroes.Contains(icon.agent.id));
        return icon != null && FightCreatHeroControl.Bases.FirstOrDefault(stone => stone.curHeroGpId is null) is { } free
            ? (Interface.ToScreen(icon.Transform.Position.AsVector2()), BattleDriver.PointOf(free.towerBottomId))
            : null;
    }

    private static (Vector2, Vector2)? Caster()
    {
        var heroes = BattleManager.Instance.agentManager.agentHeroList.OfType<AgentHero>();
        if (heroes.FirstOrDefault(hero => hero.Controller.CanAim) is not { } caster)
            return null;
        var place = BattleDriver.PointOf(caster.towerBottomId, height: 1);
        return (place, place);
    }
}
