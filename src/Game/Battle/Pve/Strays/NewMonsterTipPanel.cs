namespace Sixways.Game.Battle;

/// <summary>Introduces a stray whom the player has never met. The fight begins when he has read it.</summary>
public sealed class NewMonsterTipPanel : UIComponent
{
    private MonsterItemInfoCtrl stray = null!;

    /// <summary>The ids of those whom the player has met, with a space before each.</summary>
    private static string Known
    {
        get => Preferences.Get(RoleRecord.Name("straysMet_"));
        set => Preferences.Set(RoleRecord.Name("straysMet_"), value);
    }

    /// <summary>Nobody is introduced twice, however the battle has ended.</summary>
    public static bool IsKnown(MonsterEntity row) => Known.Split(' ').Contains($"{row.Id}");

    public static void Create(MonsterEntity row, Action then)
    {
        var panel = Create<NewMonsterTipPanel>(nameof(NewMonsterTipPanel));
        Known += $" {row.Id}";
        panel.stray.Init(row, BattleManager.Instance.Rules);
        panel.OrWhenClosed(then);
    }
}
