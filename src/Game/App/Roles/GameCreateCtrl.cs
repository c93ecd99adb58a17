/*
 * Lets a new player pick a lord and creates the role with it. Create stores the login before
 * InitMainHero builds one head for each configured lord and selects the first. A click comes back
 * through ClickMainHeroIcon, which keeps the choice in curConfig for OnStartGame to send.
 */
namespace Sixways.Game.App;

/// <summary>A new player chooses the lord. Closing it gives the login up.</summary>
public sealed class GameCreateCtrl : UIComponent
{
    private const string GUI_PATH = "GameCreatePanel";

    private readonly List<GCHeadCtrl> headCtrlList = [];
    private Grid headGrid = null!;
    private SceneObject headItem = null!;
    private HeroView heroView = null!;
    private Label nameLab = null!, descLab = null!;
    private Button startBtn = null!;
    private PlayerMainHeroEntity? curConfig;
    private LoginManager login = null!;

    public static GameCreateCtrl Create(LoginManager login)
    {
        var screen = Create<GameCreateCtrl>(GUI_PATH);
        screen.login = login;
        screen.InitMainHero();
        return screen;
    }

    public override void BackEnd() => EndThen(login.Abandon);

    private void InitMainHero()
    {
        var lords = PlayerManager.Instance.GetMainHeroConfig().Values.ToList();
        foreach (var lord in lords)
        {
            // The template is copied, and each copy must be switched on and given its data before
            // Arrange lays the grid out.
            var head = headItem.Copy(headGrid.Object);
            (head.Name, head.Active) = ($"{lord.Id}", true);
            headCtrlList.Add(head.Get<GCHeadCtrl>()!);
            headCtrlList[^1].SetData(lord, ClickMainHeroIcon);
        }
        headGrid.Arrange();
        if (lords.Count > 0)
            ClickMainHeroIcon(lords[0]);
    }

    private void ClickMainHeroIcon(PlayerMainHeroEntity lord)
    {
        // A second click on the chosen lord would only load the same model again.
        if (lord.Equals(curConfig))
            return;
        curConfig = lord;
        headCtrlList.ForEach(head => head.SetSelected(lord.Equals(head.Lord)));
        nameLab.Text = LanguageTool.GetText(lord.Name);
        descLab.Text = LanguageTool.GetText(lord.Desc);
        heroView.ShowLord(lord.ModelId);
    }

    private void OnStartGame()
    {
        // With no lords configured nothing is chosen, and the press does nothing.
        if (curConfig is { } lord)
            startBtn.SendOnce(() => GameServerLogin.CreateRole(this, lord, login.EnterTown));
    }
}
