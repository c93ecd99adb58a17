/*
 * Shows one recorded fight from the player's own side. Init stores the record and fills the row;
 * IsAttack then decides which half of the record, Battle or Target, describes the other player.
 */
namespace Sixways.Game.Arena;

/// <summary>A fight of the player's, as attacker or as defender, with whoever stood on the other side.</summary>
public sealed class ArenaRecordItemCtr : Component
{
    private PlayerHeadCtrl head = null!;
    private Label msg = null!, timeLab = null!;
    private Badge outcome = null!;
    private Button button = null!;
    private VeskArenaRecordEntity data_ = new();

    private bool IsAttack => data_.BattleGpId == PlayerInfo.Instance.GpId;

    private string OtherId => IsAttack ? data_.TargetGpId : data_.BattleGpId;

    public void Init(VeskArenaRecordEntity record)
    {
        // Has to come first, since IsAttack and Tell read data_ and would otherwise still describe
        // the row's previous record.
        data_ = record;
        head.Init(IsAttack ? record.TargetIcon : record.BattleIcon, 0, IsAttack ? record.TargetLevel : record.BattleLevel);
        msg.Text = Tell() + LanguageTool.GetText("battle_id_format", record.Id);
        timeLab.Text = TimeUtility.GetTimeShortText(record.CreatedAt);
        // IsWin is told from the attacker's side. A defender has won when it isn't 1: false ==
        // false gives true.
        var isWon = IsAttack == (record.IsWin == 1);
        (outcome.Text, outcome.Hue) = (LanguageTool.GetText(isWon ? "arena_record_won" : "arena_record_lost"), isWon ? Hue.Jade : Hue.Ruby);
    }

    private string Tell()
    {
        // Positive when the target held the better, smaller rank: an attacker at 120 against a
        // target at 100 gives 20. A lost attack ignores the sign when choosing its text.
        var (other, places) = (Label.Plain(IsAttack ? data_.TargetName : data_.BattleName), data_.BattleRank - data_.TargetRank);
        var key = (IsAttack, data_.IsWin == 1, places > 0) switch
        {
            (true, true, true) => "arena_battle_log_1",
            (true, true, false) => "arena_battle_log_3",
            (true, false, _) => "arena_battle_log_4",
            (false, true, true) => "arena_battle_log_7",
            (false, true, false) => "arena_battle_log_6",
            (false, false, _) => "arena_battle_log_5",
        };
        return LanguageTool.GetText(key, other, $"{places:N0}");
    }

    private void OnRecord() => button.SendOnce(() => ArenaManager.Instance.Replay(data_));

    private void OnShow() => PlayerInfoPanelController.CreateByGpId(OtherId, IsAttack ? data_.TargetCombat : data_.BattleCombat);
}
