/*
 * Draws one gift and either takes it or opens its log. SetInfo keeps the gift and renews all parts
 * of the row, so a row can be given another gift at any time. EndTime and OnTake read the gift
 * that was kept last.
 */
namespace Sixways.Game.Guild;

/// <summary>A gift with its giver and the time that it has left.</summary>
public sealed class SocietyGiftItem : Component, IEnds
{
    private Sprite boxIcon = null!;
    private Label nameLab = null!, giverLab = null!;
    private Fact scoreLab = null!, takersLab = null!;
    private SceneObject takenMark = null!;
    private Progress leftBar = null!;
    private Countdown leftLab = null!;
    private Button takeBtn = null!;
    private RewardRow holds = null!;
    private SocietyGiftInfo? gifeInfo;

    /// <summary>Then nobody remembers, either, who has taken it.</summary>
    public long EndTime => gifeInfo?.endTime ?? 0;

    public void SetInfo(SocietyGiftInfo gift)
    {
        gifeInfo = gift;
        boxIcon.SpriteName = gift.received ? $"box_{gift.type}_gray" : $"box_{gift.type}";
        // The label serves as a go-between: this call writes the item's name into it, and the next
        // line reads that back to put the quality before it. Swapped, the quality would be lost.
        GameUtil.SetItemNameById(nameLab, gift.giftId);
        nameLab.Text = $"{GameUtil.GetEquipQualityName(GameUtil.GetItemQuality(gift.giftId))} {nameLab.Text}";
        giverLab.Text = gift.From;
        holds.Show(KnapsackManager.Instance.Rows.WhatIsIn(gift.giftId));
        holds.Grey = gift.received;
        // A gift that the tables don't know counts as x0.
        scoreLab.Value = $"x{SocietyManager.Instance.Rows.Gifts.GetValueOrDefault(gift.giftId)?.Score ?? 0}";
        takersLab.Value = $"{gift.receivedCount}/{SocietyManager.Instance.Info?.Members.Count ?? 0}";
        leftLab.Count();
        // The share of the gift's lifetime that is left, with the setting given in hours: 6 hours
        // left of 24 give 0.25. The cast to float stands before the division, which would
        // otherwise drop the fraction.
        leftBar.Value = (float)(gift.endTime - ServerClock.Now) / (GlobalConfig.Instance.societyGiftValidTime * ServerCalendar.Hour);
        takenMark.Active = gift.received;
        takeBtn.Text = LanguageTool.GetText(gift.received ? LanguageConstant.SOCIETY_GIFE_LOOK_UP : LanguageConstant.SOCIETY_GIFE_GET);
        takeBtn.Kind = gift.received ? ButtonKind.Plain : ButtonKind.Claim;
    }

    /// <summary>One that has been taken tells who else has.</summary>
    private void OnTake()
    {
        // Needs SetInfo to have run, as there is no gift before it.
        if (gifeInfo!.received)
            SocietyGiftLogCtrl.Create(gifeInfo);
        else
            takeBtn.SendOnce(() => SocietyManager.TakeGift(gifeInfo.id));
    }
}
