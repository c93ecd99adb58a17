namespace Sixways.Game.Battle;

/// <summary>Presses on the map: before the fight they pick a hero up, during it they open an aim. It also dims the map for aims.</summary>
public sealed class MouseClickListener : Component
{
    public const float RayLength = 250;

    private static readonly string[] Tappable = [TagType.TAG_TYPE_HERO, TagType.TAG_TYPE_ASSIST_TOWER];

    protected override void OnCreated() => WQMsgDispatcher.RegisterMsg(SceneEvent.ON_OPEN_SHADECAMERA, OpenShadeCamera);

    protected override void OnDestroyed() => WQMsgDispatcher.RemoveMsg(SceneEvent.ON_OPEN_SHADECAMERA, OpenShadeCamera);

    protected override void OnFrame()
    {
        var battle = BattleManager.Instance;
        if (!Pointer.Pressed || Pointer.OverInterface || !battle.canDragHero || Camera.Main is not { } camera)
            return;
        if (Physics.Ray(camera.Ray(Pointer.Position), RayLength, Tappable)?.Object is not { } tapped)
            return;
        if (battle.GameStart())
            MapManger.OnMouseClick(tapped.Tag, tapped.Name);
        else if (tapped.Get<AgentHeroController>() is { } hero)
            FightWnd.Instance?.OnSelected(hero.Hero);
    }

    private void OpenShadeCamera(object[] arguments) => GameMgr.Instance?.Field.Dimmed = arguments is [true, ..];
}
