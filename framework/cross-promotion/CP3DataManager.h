#pragma once
#include "CP3Data.h"
#include "framework/services/RemotePictures.h"

/// What the backend said last, from one start to the next.
struct CP3DataPersistence {
    static constexpr char CP3_DATA_KEY[] = "CP3DataCache";

    static std::string ReadCPDataFromCache();
    static void WriteCPDataFromBackend(const std::string& json);
    static void DeleteAllCPData();
};

/// Fetches the icons' pictures.
class CP3DataRequestProcessor : public Tracked {
public:
    Event<const CP3IconData&, const std::string&> OnRequestComplete;            ///< no bytes where there is no picture

    CP3DataRequestProcessor();
    /// Answers in a later frame.
    void RequestSprite(const CP3IconData& icon);
    /// Those on their way never answer.
    void StopAllRequests() { _pictures.StopAll(); }

private:
    RemotePictures _pictures{"KivCrosspromotion3"};
    std::map<std::string, std::string> _apps;                                   // by their pictures' addresses, for the log
};

/// Knows which of the maker's apps are shown.
class CP3DataManager : public Tracked {
public:
    Event<const std::vector<CP3LoadedIcon>&> OnDataLoaded;
    int places = 0;                                                             ///< on the panel, whatever the backend would like

    void Initialize();
    /// Tells of the icons again, unless others are on their way.
    void RequestData() const;
    bool IsAProcessOnGoing() const { return _currentIconProcessesCount > 0; }

private:
    void ReceiveData(const std::string& json);
    bool SetDataFromJSON(const std::string& json);
    void Process();
    void PictureAnswered(const CP3IconData& icon, const std::string& bytes);

    CP3DataRequestProcessor _requestProcessor;
    CP3Data _data;
    std::string _cachedBackendJSON;
    std::vector<CP3LoadedIcon> _icons;                                          // in the panel's order
    std::size_t _currentIconProcessesCount = 0;
};
