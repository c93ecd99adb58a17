namespace Sixways.Game.Teams;

/// <summary>What both screens on which a team places its heroes are made of.</summary>
public sealed class TeamArrayTable : Component
{
    public LineUpPlan plan = null!;
    public TeamArrayPlayerCtrl[] playerListInfos = [];
    public UIEndlessList myHeroPanel = null!;
    public SceneObject listArea = null!, placing = null!;
    public Label timeTitle = null!, time = null!;
    public Fact allowBattleNum = null!, sword = null!;
    public Field chatInput = null!;
    public Button sendMsgBtn = null!, onSureBtn = null!;

    private void OnClose() => TeamChapterManager.Instance.AskToLeave(this);
}
