namespace Sixways.Rules;

/// <summary>What happens on the field before or between rounds.</summary>
public enum PvpFrameActionState
{
    None,
    AddModel,
    DeleteModel,
    ResetModelPosition,
    ShowBeforeBattleCampInfo,
    ShowBattleCampInfo,
    ShowKillTip,
}
