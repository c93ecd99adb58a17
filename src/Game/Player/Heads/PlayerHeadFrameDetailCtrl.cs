/*
 * Creates the dialog by its panel name and fills it once from a single row; Init writes straight
 * to the labels, so they must be bound by the time the generic Create returns.
 */
namespace Sixways.Game.Player;

/// <summary>What a head frame is, how long it lasts and where it comes from.</summary>
public sealed class PlayerHeadFrameDetailCtrl : UIRootComponent
{
    private Sprite frame = null!;
    private Label frameName = null!, frameDesc = null!, frameGetPath = null!;
    private Fact frameUseTime = null!;

    public static PlayerHeadFrameDetailCtrl Create(IconFrameEntity iconFrameEntity)
    {
        var dialog = Create<PlayerHeadFrameDetailCtrl>("HeadFrameDetailPanel");
        dialog.Init(iconFrameEntity);
        return dialog;
    }

    private void Init(IconFrameEntity row)
    {
        frame.SpriteName = row.Pic;
        frameName.Text = LanguageTool.GetText(row.Name);
        frameDesc.Text = LanguageTool.GetText(row.Desc);
        frameGetPath.Text = LanguageTool.GetText(row.ObtainWay);
        // A positive ExpireTime is shown as a formatted time, while 0 or less brings the fixed
        // text.
        frameUseTime.Value = row.ExpireTime > 0 ? TimeUtility.GetTimeText(row.ExpireTime) : LanguageTool.GetText("head_frame_use_time");
    }
}
