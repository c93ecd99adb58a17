namespace Sixways.Game.Player;

/// <summary>Shows how a hero is put on a milestone, until that hero stands on one.</summary>
public sealed class GuideViewDragPoint : GuideViewFinger
{
    private int mTargetPos, fromIndex;

    protected override (Vector3 From, Vector3 To)? Way =>
        Milestone is { } milestone && Start is { } start
            ? (start, MapManger.RefreshHpPos(milestone.Transform.Position))
            : null;

    /// <summary>The step's milestone, or for a hero from the row the nearest free one, if somebody stands there.</summary>
    private TowerBottom? Milestone
    {
        get
        {
            if (GameMgr.Instance?.towerBottomDic is not { } places || places.GetValueOrDefault(mTargetPos) is not { } wanted)
                return null;
            return mStepData.Path == "" || wanted.curHeroGpId is null ? wanted
                : places.Values.Where(place => place.curHeroGpId is null)
                    .MinBy(place => Vector3.Distance(place.Transform.Position, wanted.Transform.Position)) ?? wanted;
        }
    }

    private bool IsDone => GameMgr.Instance?.IsAgentEmbattled(Guide.BattlePlayerId, mStepData.Path == "" ? mTargetPos : -1) != false;

    /// <summary>The hero's card, or the milestone on which he stands already.</summary>
    private Vector3? Start => mStepData.Path != ""
        ? FindObjWQUtility.Find(mStepData.Path) is { } card ? Transform.ToLocal(card.Transform.Position) : null
        : GameMgr.Instance?.towerBottomDic.GetValueOrDefault(fromIndex) is { } place ? MapManger.RefreshHpPos(place.Transform.Position)
        : null;

    public static GuideViewDragPoint CreateDrag() => GuideView.New<GuideViewDragPoint>("guide_view_point3");

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        (mTargetPos, fromIndex) = (step.GetGameIntByKey("targetPos"), step.GetGameIntByKey("fromPos"));
        WQMsgDispatcher.RegisterMsg(SceneEvent.EMBATTLE_CHANGE, OnEmbattleChange);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_BATTLE_START, OnBattleStart);
        if (IsDone)
            View.OnPostClickStep();
    }

    protected override void OnDestroyed()
    {
        WQMsgDispatcher.RemoveMsg(SceneEvent.EMBATTLE_CHANGE, OnEmbattleChange);
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_BATTLE_START, OnBattleStart);
    }

    private void OnEmbattleChange(object[] arguments)
    {
        if (arguments is [_, int hero, ..] && hero == Guide.BattlePlayerId && IsDone)
            View.OnPostClickStep();
    }

    /// <summary>Whoever can start a battle needs no hand.</summary>
    private void OnBattleStart(object[] arguments) => View.OnPostClickStep();
}
