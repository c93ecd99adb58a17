namespace Sixways.Game.Battle;

/// <summary>Introduces a stray whom the player has never met. The fight begins when he has read it.</summary>
public sealed class NewMonsterTipPanel : UIComponent
{
    /// <summary>Its picture is higher than the shortest story.</summary>
    private const int LeastStory = 32;

    private DialogFrame frame = null!;
    private MonsterItemInfoCtrl stray = null!;

    public static void Create(MonsterEntity row, Action then)
    {
        var panel = Create<NewMonsterTipPanel>(nameof(NewMonsterTipPanel));
        panel.stray.Init(row, BattleManager.Instance.Rules);
        panel.frame.EndAt(panel.stray.Story, Math.Max(LeastStory, panel.stray.StoryHeight));
        panel.OrWhenClosed(then);
    }
}
