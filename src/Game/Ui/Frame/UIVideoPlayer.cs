namespace Sixways.Game.Ui;

/// <summary>The tutorial's films. One that cannot be played is reported, and the game goes on.</summary>
public static class UIVideoPlayer
{
    public static void Play(string fileName, Action done)
    {
        if (Video.Play(fileName, done))
            return;
        StatManager.GetInstance().OnNetStat(DotNetType.PlayCGFail);
        done.Call();
    }
}
