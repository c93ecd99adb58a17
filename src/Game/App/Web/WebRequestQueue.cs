namespace Sixways.Game.App;

/// <summary>Plain web requests that all run at once and report in their order. A failed one gives its callback no data.</summary>
public sealed class WebRequestQueue : Component
{
    private const string NoError = "default";

    private readonly List<(WebRequest Web, bool Wait, Action<WebRequest> Done)> queue = [];
    private WebRequest? reporting;
    private Action<string, float>? progress;

    /// <summary>Gets the address and the progress, from 0 to 1, of the requests that still run.</summary>
    public static Action<string, float>? onDownloadProgress { get => Instance.progress; set => Instance.progress = value; }

    private static WebRequestQueue Instance => Lasting<WebRequestQueue>.Instance;

    /// <param name="wait">The requests behind this one are not reported before it.</param>
    public static void Get(string url, Action<string, byte[]?>? callback, bool wait = false) =>
        Instance.queue.Add((WebRequest.Get(url), wait, web => callback.Call(url, HasFailed(web) ? null : web.Bytes)));

    public static void Get(IEnumerable<string> urls, Action<string, byte[]?>? callback, bool wait = false)
    {
        foreach (var url in urls)
            Get(url, callback, wait);
    }

    public static void HttpPost(string url, string form, Action<string, string?>? callback, bool wait = false) =>
        Instance.queue.Add((WebRequest.Post(url, form), wait, web => callback.Call(url, HasFailed(web) ? null : web.Text)));

    /// <summary>Why the request failed, while its callback runs.</summary>
    public static string GetErrorCode(string url) => Instance.reporting is { Error: not "" } web && web.Url == url ? web.Error : NoError;

    /// <summary>Aborts every request; no callback runs afterwards.</summary>
    public static void ClearQue()
    {
        Instance.queue.ForEach(request => request.Web.Abort());
        Instance.queue.Clear();
    }

    protected override void OnPhysicsStep()
    {
        for (var index = 0; index < queue.Count; index++)
        {
            var (web, wait, done) = queue[index];
            if (!web.Done)
            {
                progress.Call(web.Url, web.Progress);
                if (wait)
                    return;
                continue;
            }
            queue.RemoveAt(index--);
            if (HasFailed(web))
                WQDebug.Log($" >> Error:{web.Error} ; {web.Url}");
            reporting = web;
            done(web);
            reporting = null;
        }
    }

    private static bool HasFailed(WebRequest web) => web.NetworkError || web.HttpError;
}
